/*
 * Checks whom a channel calls, in what order and how often, when listeners join, leave, fail or
 * die while it is publishing. Listeners that stay are called in the order they joined, and those
 * added with Once follow them. A publish works on the listeners it began with, so changes made by
 * a listener show from the next publish, a nested one included.
 */
#include "core/events/Channel.h"

#include <optional>

#include "support/TestEngine.h"

using testing::ElementsAre;

TEST(Channel, CallsInOrderThenThoseWhoListenOnce) {
    Channel<int> channel;
    std::vector<std::string> heard;
    auto say = [&](std::string who) { return [&heard, who](int n) { heard.push_back(who + std::to_string(n)); }; };
    // Joins first but is heard last, as "once1", and is gone by the second publish.
    channel.Once(say("once"));
    channel.Subscribe(say("a"));
    auto b = channel.Subscribe(say("b"));
    channel.Publish(1);
    b->Dispose();
    // Disposing a handle twice must do no harm: "a" still answers the next publish.
    b->Dispose();
    channel.Publish(2);
    EXPECT_THAT(heard, ElementsAre("a1", "b1", "once1", "a2"));
}

TEST(Channel, LeavingAndJoiningCountFromTheNextTime) {
    Channel<> channel;
    std::vector<std::string> heard;
    Handle later;
    auto first = channel.Subscribe([&] {
        heard.push_back("first");
        // The nested call comes back here with two entries in heard and stops, or it would publish
        // without end.
        if (heard.size() > 1) return;
        later->Dispose();
        channel.Subscribe([&] { heard.push_back("new"); });
        channel.Once([&] { heard.push_back("once"); });
        channel.Publish();  // the listener that has just unsubscribed isn't called by this nested call
    });
    later = channel.Subscribe([&] { heard.push_back("later"); });
    channel.Publish();
    EXPECT_THAT(heard, ElementsAre("first", "first", "new", "once", "later"));
}

TEST(Channel, NeverCallsWhatDiedWithItsOwner) {
    Channel<> channel;
    struct Owner {
        int calls = 0;
        Disposables disposables;
    };
    std::optional<Owner> owner;
    channel.Subscribe([&] { owner.reset(); });
    owner.emplace();
    // value() throws on an empty optional, and a channel without payload passes errors on, so a
    // call after the reset would fail the test.
    owner->disposables += channel.Subscribe([&] { ++owner.value().calls; });
    channel.Publish();
    EXPECT_FALSE(owner);
}

TEST(Channel, AFailureIsLoggedWithAPayloadAndThrownWithout) {
    TestEngine test;
    std::vector<std::string> heard;
    Channel<int> loud;
    loud.Subscribe([](int) { throw Error("broken"); });
    // Never heard: the failure before it ends the round of the lasting listeners, while the one
    // below still gets its turn.
    loud.Subscribe([&](int) { heard.push_back("after it"); });
    loud.Once([&](int) { heard.push_back("once"); });
    loud.Publish(1);
    loud.Publish(2);
    EXPECT_EQ(test.TakeErrors().size(), 2u);

    Channel<> plain;
    auto broken = plain.Subscribe([] { throw Error("broken"); });
    plain.Once([&] { heard.push_back("waits"); });
    // The error leaves Publish before the one-time listener is reached, so that one is kept for
    // the next publish.
    EXPECT_EQ(FailureOf([&] { plain.Publish(); }), "broken");
    broken->Dispose();
    plain.Publish();
    EXPECT_THAT(heard, ElementsAre("once", "waits"));
}

TEST(Channel, MayBeDestroyedByAListener) {
    auto channel = std::make_unique<Channel<>>();
    int calls = 0;
    channel->Subscribe([&] { channel.reset(); });
    // Still called although the channel is gone by then, so Publish can't rely on the channel's
    // own memory after calling a listener.
    channel->Subscribe([&] { ++calls; });
    channel->Publish();
    EXPECT_EQ(calls, 1);
}
