/*
 * Checks how the profile data react to good, useless and refusing answers of a backend. A local
 * server answers the two sign-in paths itself and hands `answer` to each other request, so a test
 * sets `answer` first and then asks. Requests only get on while the engine runs, hence the three
 * frames before each look at the result.
 */
#include "online/SignInAt.h"
#include "online/profile/ProfileData.h"
#include "state/StateGame.h"
#include "support/TestServer.h"

using testing::Contains;
using testing::HasSubstr;

class ProfileTest : public StateGame {
protected:
    ProfileTest() { SignInAt(server.Address(), engine); }

    // Declared before the server, whose handler reads it, so it also outlives the server.
    TestServer::Answer answer{.body = "null"};
    TestServer server{[this](auto& request) -> TestServer::Answer {
        if (request.path == "/accounts/custom") return {.body = R"({"id":"7","name":"Ann","session":"s"})"};
        if (request.path == "/accounts/token") return {.body = "t0ken"};
        return answer;
    }};
    ProfileData& data = Runtime::ProfileData();
};

TEST_F(ProfileTest, FollowsTheBackend) {
    answer.body = R"({"id":"7","public_name":"Ann \"A\"","league":2})";
    data.ChangeName("Ann \"A\"");
    data.ChangeName("Bob");
    EXPECT_TRUE(data.Loading.Value());
    engine.Frames(3);
    EXPECT_FALSE(data.Loading.Value());
    EXPECT_EQ(data.Profile.Value(), (Profile{"7", "Ann \"A\"", 2}));
    auto asked = server.Requests().back();
    EXPECT_EQ(asked.method + " " + asked.path, "POST /api/v1/profile/name");
    EXPECT_EQ(asked.body, R"("Ann \"A\"")") << "a request during another one is dropped";
}

TEST_F(ProfileTest, KeepsTheLastGoodOne) {
    // Set without a request, so that each bad answer has something to destroy.
    data.Profile.SetValue({"7", "Ann", 2});
    for (TestServer::Answer bad :
         {TestServer::Answer{.status = 204}, {.status = 500, .body = "no"}, {.body = "<html>"}}) {
        answer = bad;
        data.GetProfile();
        engine.Frames(3);
        EXPECT_THAT(engine.TakeErrors(), Contains(HasSubstr("the player's profile")));
        EXPECT_EQ(data.Profile.Value().publicName, "Ann");
    }
}

TEST_F(ProfileTest, AServerThatQuotesTheTokenDoesNotGetItIntoTheLog) {
    answer = {.status = 403, .body = "t0ken is no good"};
    data.GetProfile();
    engine.Frames(3);
    // The token does travel in the query; only the log must show `***` where the server quoted it.
    EXPECT_EQ(server.Requests().back().query, "access_token=t0ken");
    EXPECT_THAT(engine.TakeErrors(), Contains("Failed to get profile 403:*** is no good"));
}
