#pragma once
#include <functional>

#include "base/data/Value.h"

/// A file below config/localserver by which operators change what runs in the game. It is read when it is
/// first asked for.
class OperatorsFile {
public:
    using Prepare = std::function<Value(Value written)>;
    explicit OperatorsFile(std::string_view name, Prepare prepare = std::identity());

    /// Null while it can't be read: what players have goes on as it was.
    const Value* content() const;
    /// Has it prepared once more, for what that says of it.
    void check() const;

private:
    friend class OtherContent;

    std::string path_;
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
