/*
 * Signs forms and opens them again, with the digest computed separately here. A signature covers
 * the fields in order of their names, each followed by #, and then the secret.
 */
#include <gtest/gtest.h>

#include "platform/Digest.h"
#include "protocol/SignedForm.h"

namespace {

const std::string secret = "0123456789abcdef0123456789abcdef";

TEST(SignedForm, SignsTheValuesAsTheyTravel) {
    const std::string form = signForm({{"appid", "7"}, {"account", "a b"}}, secret);
    // The account is signed as a%20b, the way it travels, and not as "a b".
    EXPECT_EQ(form, "account=a%20b&appid=7&sign=" + platform::md5("account=a%20b#appid=7#" + secret));
    EXPECT_EQ(openSignedForm(form, secret)->at("account"), "a b");
}

TEST(SignedForm, SignsReportsOverPlainValues) {
    const std::string form = signForm({{"device", "A&B"}}, secret, SignedValues::Plain);
    // In this mode the signature covers A&B, although the form carries A%26B.
    EXPECT_EQ(form, "device=A%26B&sign=" + platform::md5("device=A&B#" + secret));
    EXPECT_TRUE(openSignedForm(form, secret, SignedValues::Plain));
}

TEST(SignedForm, RefusesWhatWasChangedOnTheWay) {
    const std::string form = signForm({{"account", "liubei"}}, secret);
    EXPECT_TRUE(openSignedForm(form, secret));
    // Swaps the first field and keeps the old signature, which no longer fits.
    EXPECT_FALSE(openSignedForm("account=caocao" + form.substr(form.find('&')), secret));
    EXPECT_FALSE(openSignedForm(form, "another secret"));
    EXPECT_FALSE(openSignedForm("account=liubei", secret));
    EXPECT_FALSE(openSignedForm("", secret));
}

}  // namespace
