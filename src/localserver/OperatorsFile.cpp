/*
 * Reads a file of the operators on the first call of `content` and keeps what was understood of
 * it. Each file enters itself in one list, which the checks walk to read all of them afresh. Both
 * ways go through `understood`, which turns down the whole file for a single unknown name.
 */
#include "localserver/OperatorsFile.h"

#include "base/data/Json.h"
#include "base/data/loadJson.h"
#include "platform/Files.h"
#include "platform/Log.h"
#include "tables/common/DesignData.h"

namespace {

std::vector<const OperatorsFile*>& allFiles() {
    static std::vector<const OperatorsFile*> all;
    return all;
}

CHECKS() { std::ranges::for_each(allFiles(), &OperatorsFile::check); }

}  // namespace

OperatorsFile::OperatorsFile(std::string_view name, Knows isKnown, Prepare prepare)
    : path_(fmt::format("config/localserver/{}.json", name)),
      isKnown_(std::move(isKnown)),
      prepare_(std::move(prepare)) {
    allFiles().push_back(this);
}

const Value* OperatorsFile::content() const {
    // The mark is set before reading, so a file that failed isn't tried again at the next call.
    if (!std::exchange(isRead_, true)) content_ = understood(loadJson(path_));
    return content_ ? &*content_ : nullptr;
}

// The result is dropped: only the log tells of it, and `content_` stays as it was.
void OperatorsFile::check() const { understood(readJson(platform::readFile(path_).value_or(""))); }

std::optional<Value> OperatorsFile::understood(const std::optional<Value>& written) const {
    if (!written) return std::nullopt;
    if (written->members().empty())
        return platform::logError("{}:1 is no record, or an empty one", path_), std::nullopt;
    Value content = prepare_(*written);
    // Names are looked up as they were written, not as `prepare_` left them.
    const auto isUnknown = [&](const auto& member) { return !isKnown_(member.first); };
    const auto unknown = std::ranges::find_if(written->members(), isUnknown);
    if (unknown == written->members().end()) return content;
    const std::string& name = unknown->first;
    platform::logError("{}:{}: no feature knows {}", path_,
                       lineOfMember(platform::readFile(path_).value_or(""), name), name);
    return std::nullopt;
}

OtherContent::OtherContent(const OperatorsFile& file, const std::optional<Value>& written) : file_(file) {
    // Has the file read first; otherwise the first `content` call would read it later and
    // overwrite the replacement.
    file.content();
    replaced_ = std::exchange(file.content_, file.understood(written));
}

OtherContent::~OtherContent() { file_.content_ = std::move(replaced_); }
