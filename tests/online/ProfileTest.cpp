#include "online/account/FirebaseAccount.h"
#include "online/profile/ProfileData.h"
#include "settings/catalogue/ExternalServices.h"
#include "state/StateGame.h"
#include "support/TestServer.h"

using testing::ElementsAre;
using testing::HasSubstr;

class ProfileTest : public StateGame {
protected:
    ProfileTest() {
        auto services = std::make_shared<ExternalServices>();
        services->leaderboard = server.Address();
        Runtime::ConstantGameSettings().es = services;
        auto signIn = FirebaseAccount::SignIn(server.Address());
        while (!signIn.IsOver()) engine.Frames();
    }

    TestServer::Answer answer{.body = "null"};
    TestServer server{[this](auto&) { return answer; }};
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
    data.Profile.SetValue({"7", "Ann", 2});
    for (TestServer::Answer bad :
         {TestServer::Answer{.status = 204}, {.status = 500, .body = "no"}, {.body = "<html>"}}) {
        answer = bad;
        data.GetProfile();
        engine.Frames(3);
        EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr("the player's profile")));
        EXPECT_EQ(data.Profile.Value().publicName, "Ann");
    }
}
