#pragma once
#include <string>

/// An answer of the local server without the fields that no other server adds
/// (config/localserver/ownFields.json): what comes without any data, the only fields of an answer or those
/// that it lacks, and the members that records and lists of some name lack. The client does without all of
/// them.
std::string withoutOwnFields(const std::string& frame);

/// As long as it lives, all answers come so.
struct Abroad {
    Abroad() { isOn = true; }
    ~Abroad() { isOn = false; }
    Abroad(const Abroad&) = delete;
    Abroad& operator=(const Abroad&) = delete;
    static inline bool isOn = false;
};
