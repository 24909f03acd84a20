/*
 * Sends requests to a local test server and checks the results and the error text. Requests only
 * start when called; their results are read after a few frames have run.
 */
#include "core/device/Net.h"

#include "support/TestEngine.h"
#include "support/TestServer.h"

using testing::HasSubstr;

TEST(Net, FetchesPostsAndMeasures) {
    TestEngine test;
    TestServer server([](auto& request) -> TestServer::Answer {
        // Echoes the content type, which shows that uploads are sent as JSON without the caller
        // saying so.
        if (request.method == "POST") return {.body = request.headers.at("content-type") + " " + request.body};
        return {.body = request.path == "/file" ? std::string(1000, 'x') : "text"};
    });
    auto text = Net::DownloadAsync(server.Address() + "/text");
    auto posted = Net::UploadAsync(server.Address(), "{}");
    auto size = Net::FetchContentSize(server.Address() + "/file");
    // All three requests are under way together and share these two frames.
    test.Frames(2);
    EXPECT_EQ(text.Result(), "text");
    EXPECT_EQ(posted.Result(), "application/json {}");
    EXPECT_EQ(size.Result(), 1000u);
}

TEST(Net, FailsWithTheServersWordsAndWithoutSecrets) {
    TestEngine test;
    TestServer server([](auto&) -> TestServer::Answer { return {.status = 404, .body = "not found"}; });
    auto text = Net::DownloadAsync(server.Address() + "/sheet?password=secret");
    test.Frames(2);
    auto failure = FailureOf([&] { text.Result(); });
    // The message keeps address and path but drops the query, where the password stands, and ends
    // with the server's own reply.
    EXPECT_THAT(failure, testing::StartsWith(server.Address() + "/sheet"));
    EXPECT_THAT(failure, testing::EndsWith("\nnot found"));
    EXPECT_THAT(failure, testing::Not(HasSubstr("secret")));
}
