/*
 * Carries each GET or form POST over a connection of its own. `get` and `postForm` meet in `send`,
 * which wraps the callback, makes a shared Transfer, sets its time limit and starts the coroutine
 * `run`; that connects, writes the request and reads the answer. Failures reach the caller as
 * status 0. Once the Transfer's `answered` is empty, the request is over and whatever comes later
 * stays silent.
 */
#include "platform/HttpClient.h"

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>

#include "platform/Log.h"
#include "platform/NetStream.h"

namespace platform {
namespace {

namespace http = beast::http;

/// One request on its way. Whoever comes first ends it: the answer, a failure or its time limit.
struct Transfer {
    Transfer(NetworkLoop& loop, Url to) : url(std::move(to)), stream(loop, url) {}

    // Stands before `stream`, whose constructor reads it: members are made in the order of their
    // declaration.
    Url url;
    NetStream stream;
    HttpClient::Answered answered;

    void end(HttpAnswer answer) {
        stream.drop();
        if (const auto call = std::exchange(answered, nullptr)) call(std::move(answer));
    }
    void fail(std::string_view reason) {
        // After a time-out the dropped stream makes the step that `run` waits for fail too, which
        // leads here a second time.
        if (!answered) return;
        // The query may hold tokens: it is nobody's business.
        logWarning("No answer from {}{}: {}", url.host, url.target.substr(0, url.target.find('?')), reason);
        end({});
    }
};

http::request<http::string_body> makeRequest(const Url& url, std::optional<std::string> form) {
    http::request<http::string_body> request(form ? http::verb::post : http::verb::get, url.target, 11);
    request.set(http::field::host, url.host + ':' + url.port);
    request.set(http::field::connection, "close");
    if (form) {
        request.set(http::field::content_type, "application/x-www-form-urlencoded");
        request.body() = *std::move(form);
        // Sets Content-Length from the body, so the body must be in place first.
        request.prepare_payload();
    }
    return request;
}

// Holds the Transfer by value, so that its stream and URL outlast every wait in here.
asio::awaitable<void> run(std::shared_ptr<Transfer> transfer, std::optional<std::string> form,
                          std::size_t answerBytes) {
    if (const Error error = co_await transfer->stream.connect(transfer->url))
        co_return transfer->fail(error.message());

    const auto request = makeRequest(transfer->url, std::move(form));
    const auto [notSent, sent] = co_await http::async_write(transfer->stream, request, kWait);
    if (notSent) co_return transfer->fail(notSent.message());

    http::response_parser<http::string_body> answer;
    // A longer body ends the read with an error: the caller then gets status 0 and no part of the
    // body.
    answer.body_limit(answerBytes);
    beast::flat_buffer buffer;
    const auto [notRead, read] = co_await http::async_read(transfer->stream, buffer, answer, kWait);
    if (notRead) co_return transfer->fail(notRead.message());
    transfer->end({static_cast<int>(answer.get().result_int()), std::move(answer.get().body())});
}

}  // namespace

HttpClient::HttpClient(NetworkLoop& loop, HttpLimits limits) : loop_(loop), limits_(limits) {}
HttpClient::~HttpClient() = default;

void HttpClient::get(std::string_view address, Answered answered) {
    send(address, std::nullopt, std::move(answered));
}

void HttpClient::postForm(std::string_view address, std::string form, Answered answered) {
    send(address, std::move(form), std::move(answered));
}

void HttpClient::send(std::string_view address, std::optional<std::string> form, Answered answered) {
    // `alive_` expires with the client. The Transfer may still go on, but its answer is then
    // discarded.
    auto whileAlive = [alive = std::weak_ptr(alive_), answered = std::move(answered)](HttpAnswer answer) {
        if (!alive.expired() && answered) answered(std::move(answer));
    };
    const auto url = parseUrl(address);
    if (!url) {
        logWarning("A request has no valid address");
        // Even this failure is delivered by the loop, so the callback doesn't run before `send`
        // has returned.
        return loop_.after(0, [whileAlive] { whileAlive({}); });
    }
    const auto transfer = std::make_shared<Transfer>(loop_, *url);
    transfer->answered = std::move(whileAlive);
    // Held weakly, so that an ended request needn't stay in memory until its time limit.
    loop_.after(limits_.seconds, [late = std::weak_ptr(transfer)] {
        if (const auto open = late.lock()) open->fail("it took too long");
    });
    asio::co_spawn(loop_.context(), run(transfer, std::move(form), limits_.answerBytes), asio::detached);
}

}  // namespace platform
