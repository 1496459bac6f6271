/*
 * Compares percent encoding, form encoding and address parsing with literal results, and sends
 * encoded text back through the decoder. Valid addresses stand in a table beside the parts
 * expected of them; those that must yield nothing have a list of their own.
 */
#include <gtest/gtest.h>

#include "platform/Url.h"

using namespace platform;

TEST(Url, EncodesAllButTheUnreservedBytes) {
    EXPECT_EQ(percentEncode("aZ09-._~"), "aZ09-._~");
    EXPECT_EQ(percentEncode("a b&c=d#é+%"), "a%20b%26c%3Dd%23%C3%A9%2B%25");
    EXPECT_EQ(percentDecode(percentEncode("刘备 100% & more")), "刘备 100% & more");
    // A percent sign without two hex digits behind it stays as it is.
    EXPECT_EQ(percentDecode("100%"), "100%");
}

TEST(Url, FormsComeBackAsTheyWent) {
    const Form fields = {{"account", "a b"}, {"empty", ""}, {"sign", "x&y=z"}};
    EXPECT_EQ(encodeForm(fields), "account=a%20b&empty=&sign=x%26y%3Dz");
    EXPECT_EQ(decodeForm(encodeForm(fields)), fields);
    // Empty pairs vanish, the later a=3 replaces a=1+2, b gets an empty value, and a lone equals
    // sign makes an empty name.
    EXPECT_EQ(decodeForm("&&a=1+2&b&=&a=3&"), (Form{{"a", "3"}, {"b", ""}, {"", ""}}));
}

TEST(Url, TakesAddressesApart) {
    struct Case {
        std::string_view address;
        bool secure;
        std::string_view host, port, target;
    };
    // Without a port the scheme decides: 443 for https and wss, 80 for http. The brackets around
    // an IPv6 host and the fragment go, and a line break in the target becomes %0D%0A, so that it
    // can't start another header.
    for (const Case& c : {
             Case{"http://127.0.0.1:8080/api_lite/login?ChannelId=1&Token=7;a%3Bb", false, "127.0.0.1",
                  "8080", "/api_lite/login?ChannelId=1&Token=7;a%3Bb"},
             Case{"https://game.example", true, "game.example", "443", "/"},
             Case{"wss://game.example?a=1#part", true, "game.example", "443", "/?a=1"},
             Case{"ws://[::1]:9/x", false, "::1", "9", "/x"},
             Case{"http://h/?data={\"a\":[1 2]}\r\nHost: other", false, "h", "80",
                  "/?data=%7B%22a%22:%5B1%202%5D%7D%0D%0AHost:%20other"},
         }) {
        const auto url = parseUrl(c.address);
        ASSERT_TRUE(url) << c.address;
        EXPECT_EQ(url->secure, c.secure) << c.address;
        EXPECT_EQ(url->host, c.host);
        EXPECT_EQ(url->port, c.port);
        EXPECT_EQ(url->target, c.target);
    }
}

TEST(Url, RefusesWhatIsNoAddress) {
    for (const char* address : {"", "game.example", "http://", "http:///x", "ftp://h/x", "file:///etc/passwd",
                                "http://h\r\nX: y/", "http://h/%zz"})
        EXPECT_FALSE(parseUrl(address)) << address;
}
