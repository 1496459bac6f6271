#include "localserver/OperatorsFile.h"

#include "base/data/Json.h"
#include "base/data/loadJson.h"
#include "platform/Files.h"

OperatorsFile::OperatorsFile(std::string_view name, Prepare prepare)
    : path_(fmt::format("config/localserver/{}.json", name)), prepare_(std::move(prepare)) {}

const Value* OperatorsFile::content() const {
    if (!std::exchange(isRead_, true)) {
        content_ = loadJson(path_);
        if (content_) content_ = prepare_(std::move(*content_));
    }
    return content_ ? &*content_ : nullptr;
}

void OperatorsFile::check() const {
    if (auto written = readJson(platform::readFile(path_).value_or(""))) prepare_(std::move(*written));
}

OtherContent::OtherContent(const OperatorsFile& file, const std::optional<Value>& written) : file_(file) {
    file.content();
    replaced_ = std::exchange(file.content_, written ? std::optional(file.prepare_(*written)) : std::nullopt);
}

OtherContent::~OtherContent() { file_.content_ = std::move(replaced_); }
