/*
 * Signs in against a running `LocalServer` without a client: register an account, then pass that
 * answer to `ticketFor`. The platform takes a signed form as the body, while the login server
 * takes its fields in the query.
 */
#include "localserver/login/SignIn.h"

#include "base/data/Json.h"
#include "base/util/ClientSettings.h"
#include "localserver/LocalServer.h"
#include "protocol/SignedForm.h"

Value askPlatform(LocalServer& server, const std::string& path, const platform::Form& form) {
    // Expects JSON: the result is dereferenced without a check, so an unreadable answer isn't
    // reported.
    return *readJson(server.http(path, {}, signForm(form, clientSetting("appSecret"))));
}

Value registerAccount(LocalServer& server, const std::string& name) {
    return askPlatform(server, "/user/register", {{"account", name}, {"password", "taoyuan"}});
}

Value ticketFor(LocalServer& server, const Value& account) {
    // The proof that the login server splits again, such as "12;ab34".
    const std::string token = account["data"]["userid"].text() + ';' + account["data"]["token"].text();
    return *readJson(server.http("/api_lite/login", {{"ChannelId", "3"}, {"Token", token}}, ""));
}
