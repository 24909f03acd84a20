#include "engine/system/Http.h"

#include <arpa/inet.h>
#include <sys/socket.h>

#include "support/TestEngine.h"
#include "support/TestServer.h"

using testing::HasSubstr;
using testing::StartsWith;

namespace {

/// Sends a request, and returns the answer.
HttpAnswer Ask(TestEngine& test, HttpRequest request) {
    auto task = Engine::Http().Send(std::move(request));
    test.Frames(2);
    return task.Result();
}

}  // namespace

TEST(Http, BringsStatusHeadersAndBodyAlsoWithErrors) {
    TestServer server([](auto& request) -> TestServer::Answer {
        if (request.path == "/missing") return {.status = 404, .body = "not here"};
        return {.body = request.method + " " + request.query + " " + request.body};
    });
    TestEngine test;
    EXPECT_EQ(Ask(test, {server.Address() + "/a?b=c"}).body, "GET b=c ");
    auto posted = Ask(test, {.address = server.Address(), .method = "POST", .body = "{}", .headers = {{"X-A", "b"}}});
    EXPECT_EQ(posted.body, "POST  {}");
    EXPECT_EQ(server.Requests().back().headers["x-a"], "b");
    EXPECT_EQ(Ask(test, {.address = server.Address(), .method = "DELETE"}).body, "DELETE  ");

    auto head = Ask(test, {.address = server.Address(), .method = "HEAD"});
    EXPECT_EQ(head.Header("content-length"), "6");
    EXPECT_EQ(head.body, "");

    auto missing = Ask(test, {server.Address() + "/missing"});
    EXPECT_EQ(missing.status, 404);
    EXPECT_EQ(missing.error, "404 Trouble");
    EXPECT_EQ(missing.body, "not here");
}

TEST(Http, SeveralAreUnderWayWhileFramesGoOn) {
    TestServer server([](auto& request) -> TestServer::Answer {
        return {.body = std::string(1000, 'x'), .holdAfter = request.path == "/slow" ? 300 : std::string::npos};
    });
    TestEngine test({.settle = false});
    auto progress = std::make_shared<HttpProgress>();
    auto slow = Engine::Http().Send({.address = server.Address() + "/slow", .progress = progress});
    auto quick = Engine::Http().Send({server.Address()});
    while (!quick.IsOver() || progress->received < 300) test.Frames();
    EXPECT_EQ(quick.Result().body.size(), 1000u);
    EXPECT_EQ(progress->expected, 1000u);
    EXPECT_FALSE(slow.IsOver());
    server.Release();
    while (!slow.IsOver()) test.Frames();
    EXPECT_EQ(slow.Result().body.size(), 1000u);
    EXPECT_EQ(progress->received, 1000u);
}

TEST(Http, GivesUpBadServersInWords) {
    TestServer server([](auto& request) -> TestServer::Answer {
        if (request.path == "/silent") return {.body = "abc", .holdAfter = 1};
        if (request.path == "/cut") return {.body = "abc", .cutAfter = 1};
        if (request.path == "/nonsense") return {.raw = "I am no web server"};
        return {.body = std::string(5000, 'x')};
    });
    TestEngine test;
    Engine::Http().largestAnswer = 4999;

    EXPECT_THAT(Ask(test, {server.Address() + "/cut"}).error, HasSubstr("2 bytes remaining"));
    EXPECT_FALSE(Ask(test, {server.Address() + "/nonsense"}).IsGood());
    EXPECT_EQ(Ask(test, {server.Address()}).error, "the answer is larger than 4999 bytes");
    EXPECT_THAT(Ask(test, {"http://127.0.0.1:1/x?secret"}).error, StartsWith("Failed to connect to 127.0.0.1 port 1"));
    EXPECT_FALSE(Ask(test, {"file:///etc/hostname"}).IsGood());

    auto progress = std::make_shared<HttpProgress>();
    auto asked = Engine::Http().Send({.address = server.Address() + "/silent", .progress = progress});
    while (progress->received == 0)
        // Waits for the first bytes, so that the short limit below applies only to the silence after them.
        Engine::Http().Advance();
    Engine::Http().silenceLimit = 0.2;
    test.Frames(2);
    auto silent = asked.Result();
    EXPECT_EQ(silent.error, "nothing came for 0.2 seconds");
    EXPECT_EQ(silent.body, "a") << "what came stays";

    Engine::Http().connectLimit = 0.05;
    int busy = socket(AF_INET, SOCK_STREAM, 0), waiting = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t size = sizeof address;
    auto* generic = reinterpret_cast<sockaddr*>(&address);
    ASSERT_TRUE(!bind(busy, generic, size) && !listen(busy, 0) && !getsockname(busy, generic, &size));
    ASSERT_EQ(connect(waiting, generic, size),
              0);  // takes the only place in the server's queue, so that no other connection is accepted
    auto unheard = Ask(test, {"http://127.0.0.1:" + std::to_string(ntohs(address.sin_port))});
    EXPECT_EQ(unheard.status, 0);
    EXPECT_THAT(unheard.error, HasSubstr("imeout"));
    close(waiting);
    close(busy);
}

TEST(Http, LogsNoSecretsOfAnAddress) {
    EXPECT_EQ(WithoutSecrets("https://me:word@host.org/a@b?password=x#y"), "https://host.org/a@b");
    EXPECT_EQ(WithoutSecrets("http://host"), "http://host");
}
