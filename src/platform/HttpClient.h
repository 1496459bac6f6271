#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/NetworkLoop.h"

namespace platform {

struct HttpAnswer {
    /// The server's status code, 0 when no answer arrived.
    int status = 0;
    std::string body;

    bool succeeded() const { return status >= 200 && status < 300; }
};

struct HttpLimits {
    double seconds = 15;
    std::size_t answerBytes = 1 << 20;
};

/// Sends requests and calls back with each one's own answer.
class HttpClient {
public:
    using Answered = std::function<void(HttpAnswer)>;

    explicit HttpClient(NetworkLoop& loop, HttpLimits limits = {});
    /// Open requests end without a call.
    ~HttpClient();

    void get(std::string_view address, Answered answered);
    /// `form` is an encoded one (`encodeForm`).
    void postForm(std::string_view address, std::string form, Answered answered);

private:
    void send(std::string_view address, std::optional<std::string> form, Answered answered);

    NetworkLoop& loop_;
    HttpLimits limits_;
    std::shared_ptr<const bool> alive_ = std::make_shared<bool>(true);
};

}  // namespace platform
