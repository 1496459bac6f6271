#pragma once
#include <functional>

#include "base/data/Value.h"

/// A file below config/localserver by which operators change what runs in the game: a record, whose members
/// bear names that features know. It is read when it is first asked for.
class OperatorsFile {
public:
    using Knows = std::function<bool(std::string_view name)>;
    using Prepare = std::function<Value(Value written)>;
    OperatorsFile(std::string_view name, Knows isKnown, Prepare prepare = std::identity());
    OperatorsFile(const OperatorsFile&) = delete;

    /// Null while it can't be read, or says what nobody can have meant: what players have goes on as it was.
    const Value* content() const;
    /// Reads it once more, for what that says of it.
    void check() const;

private:
    friend class OtherContent;
    std::optional<Value> understood(const std::optional<Value>& written) const;

    std::string path_;
    Knows isKnown_;
    Prepare prepare_;
    mutable bool isRead_ = false;
    mutable std::optional<Value> content_;
};

/// Stands in for what such a file says, while it lives; nothing for a file that can't be read.
class OtherContent {
public:
    OtherContent(const OperatorsFile& file, const std::optional<Value>& written);
    ~OtherContent();
    OtherContent(const OtherContent&) = delete;

private:
    const OperatorsFile& file_;
    std::optional<Value> replaced_;
};
