/*
 * Lets the HTTP client meet a TLS server whose certificate is made on the spot. The same server is
 * asked three times: before its certificate is trusted, after that, and under a host that the
 * certificate doesn't name. Client and server share the fixture's loop, so the handshake proceeds
 * while the test waits for an answer.
 */
#include <openssl/x509v3.h>

#include <boost/asio/ssl.hpp>

#include "platform/HttpClient.h"
#include "tests/Warnings.h"
#include "tests/platform/NetworkFixture.h"

namespace {

namespace ssl = boost::asio::ssl;
using tcp = boost::asio::ip::tcp;

/// A fresh key with a certificate for "localhost" that nobody but itself vouches for.
struct Identity {
    // Fills in the certificate and signs it with its own key. The signature covers the other
    // fields, so it has to come last.
    Identity() {
        // Versions count from zero here: 2 means X.509 v3.
        X509_set_version(certificate, 2);
        ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
        // Valid from a minute ago for an hour, counted from now in seconds.
        X509_gmtime_adj(X509_getm_notBefore(certificate), -60);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_set_pubkey(certificate, key);
        X509_NAME* name = X509_get_subject_name(certificate);
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC,
                                   reinterpret_cast<const unsigned char*>("localhost"), -1, -1, 0);
        // Issuer and subject are the same, which makes the certificate self-signed.
        X509_set_issuer_name(certificate, name);
        X509_sign(certificate, key, EVP_sha256());
    }
    // OpenSSL counts references: a context or store that was given the certificate or key keeps
    // its own, so freeing them here takes nothing from it.
    ~Identity() {
        X509_free(certificate);
        EVP_PKEY_free(key);
    }
    // A copy would free the same key and certificate twice.
    Identity(const Identity&) = delete;
    Identity& operator=(const Identity&) = delete;

    // Both members exist before the constructor's body runs, which relies on them.
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
};

/// Answers one request after the other with "secret".
class SecureServer {
public:
    // Listens on a free port of the loopback. The context gets certificate and key before the
    // first guest is accepted.
    SecureServer(platform::NetworkLoop& loop, const Identity& identity)
        : acceptor_(loop.context(), {boost::asio::ip::address_v4::loopback(), 0}) {
        SSL_CTX_use_certificate(context_.native_handle(), identity.certificate);
        SSL_CTX_use_PrivateKey(context_.native_handle(), identity.key);
        accept();
    }
    // The host is chosen by the caller: both names lead to the same port, but the client checks
    // the certificate against the one in the address.
    std::string addressAt(std::string_view host) const {
        return fmt::format("https://{}:{}/", host, acceptor_.local_endpoint().port());
    }

private:
    // Serves one guest at a time: the next is accepted once the handshake was refused or the
    // answer is written.
    void accept() {
        acceptor_.async_accept([this](auto error, tcp::socket socket) {
            if (error) return;
            // Replaces the former guest, whose connection closes with it.
            guest_ = std::make_unique<ssl::stream<tcp::socket>>(std::move(socket), context_);
            guest_->async_handshake(ssl::stream_base::server, [this](auto refused) {
                // A client that doesn't trust the certificate breaks off here; without accepting
                // again, the later requests would find no one.
                if (refused) return accept();
                guest_->async_read_some(boost::asio::buffer(heard_), [this](auto, std::size_t) { answer(); });
            });
        });
    }
    // Whatever was asked, the answer is the same. Errors are ignored, so that a guest who has left
    // doesn't stop the server.
    void answer() {
        boost::system::error_code ignored;
        const std::string text = "HTTP/1.1 200 OK\r\nContent-Length: 6\r\n\r\nsecret";
        boost::asio::write(*guest_, boost::asio::buffer(text), ignored);
        accept();
    }

    tcp::acceptor acceptor_;
    ssl::context context_{ssl::context::tls_server};
    std::unique_ptr<ssl::stream<tcp::socket>> guest_;
    std::array<char, 4096> heard_{};
};

using SecureConnectionTest = NetworkTest;

TEST_F(SecureConnectionTest, TalksOnlyToTheHostThatACertificateNames) {
    expectWarning("certificate verify failed");
    const Identity identity;
    const SecureServer server(loop, identity);
    platform::HttpClient http(loop);
    // Returns the body, which is empty when the connection was refused; so an empty text stands
    // for a failure in the checks below.
    const auto bodyFrom = [&](std::string_view host) {
        std::optional<platform::HttpAnswer> answer;
        http.get(server.addressAt(host), [&](platform::HttpAnswer got) { answer = std::move(got); });
        EXPECT_TRUE(reach([&] { return answer.has_value(); }));
        return answer.value_or(platform::HttpAnswer()).body;
    };
    EXPECT_EQ(bodyFrom("localhost"), "") << "nobody vouches for it";
    // From here on the loop's own trust includes this certificate, and the same request succeeds.
    X509_STORE_add_cert(SSL_CTX_get_cert_store(loop.trust().native_handle()), identity.certificate);
    EXPECT_EQ(bodyFrom("localhost"), "secret");
    // The certificate is trusted by now, so it is the host's name alone that fails.
    EXPECT_EQ(bodyFrom("127.0.0.1"), "") << "it is another host's";
}

}  // namespace
