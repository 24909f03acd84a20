/*
 * Checks how the screen, input and sound answer to keys, focus, new sizes and a reset of the
 * graphics card. A test pushes an SDL event or resizes the window, lets frames run so that the
 * engine takes it in, and then asks the engine or SDL for the outcome. The drivers are chosen
 * through environment variables, which belong to the whole process, so the fixture sets them
 * before the engine starts and removes them after it has ended.
 */
#include "engine/draw/Screen.h"

#include <SDL.h>

#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/ground/GroundView.h"
#include "engine/input/Input.h"
#include "engine/world/Object.h"
#include "support/TestEngine.h"

namespace {

/// A window on SDL's dummy display. Tests send the events that a real window would send.
struct ScreenTest : testing::Test {
    ScreenTest() {
        for (auto [name, value] : environment) setenv(name, value, 1);
        Start();
    }
    ~ScreenTest() override {
        test.reset();
        for (auto [name, value] : environment) unsetenv(name);
    }
    void Start() {
        // The old engine has to go first: make_unique would build the new one before the
        // assignment frees the old, and two would exist at once.
        test.reset();
        test = std::make_unique<TestEngine>(EngineOptions{.window = true});
        test->Frames();
    }
    // The scancode is the key's place on the keyboard and the keycode is what the layout types
    // there. SDL copies the pushed event, so a local one will do.
    void Key(SDL_EventType type, SDL_Scancode place, SDL_Keycode letter, int with = KMOD_NONE, bool repeats = false) {
        SDL_Event event{};
        event.type = type;
        event.key.repeat = repeats;
        event.key.keysym = {place, letter, Uint16(with), 0};
        SDL_PushEvent(&event);
        test->Frames();
    }
    void Window(SDL_WindowEventID what) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = Uint8(what);
        SDL_PushEvent(&event);
        test->Frames();
    }

    static constexpr std::pair<const char*, const char*> environment[]{
        {"SDL_VIDEODRIVER", "dummy"}, {"SDL_AUDIODRIVER", "dummy"}, {"SDL_RENDER_VSYNC", "0"}};
    std::unique_ptr<TestEngine> test;
};

}  // namespace

TEST_F(ScreenTest, KeysAreNamedByTheirPlaceAndThoseOfTheDesktopStayOut) {
    auto& input = Engine::Input();
    Key(SDL_KEYDOWN, SDL_SCANCODE_W, SDLK_z);  // on a French keyboard, this key types a "z"
    EXPECT_FLOAT_EQ(input.Direction().y, 1);
    Key(SDL_KEYUP, SDL_SCANCODE_W, SDLK_z, KMOD_LALT);  // releasing a key has an effect even while Alt is pressed
    EXPECT_FLOAT_EQ(input.Direction().y, 0);
    // Return pressed together with one of these belongs to the desktop. The repeat that follows
    // without the modifier must not pass for a new press, or Return would count as held after the
    // shortcut.
    for (int with : {KMOD_LALT, KMOD_RCTRL, KMOD_LGUI}) {
        Key(SDL_KEYDOWN, SDL_SCANCODE_RETURN, SDLK_RETURN, with);
        Key(SDL_KEYDOWN, SDL_SCANCODE_RETURN, SDLK_RETURN, KMOD_NONE,
            true);  // Return repeats after the other key was released
        EXPECT_FALSE(input.IsHeld("Return"));
        Key(SDL_KEYUP, SDL_SCANCODE_RETURN, SDLK_RETURN, with);
        EXPECT_FALSE(input.WasChosen("Submit"));
    }
    // Num Lock and Caps Lock arrive in the same modifier bits, so a check for "no modifier at all"
    // would shut out the keys while a lock is on.
    Key(SDL_KEYDOWN, SDL_SCANCODE_RETURN, SDLK_RETURN, KMOD_NUM | KMOD_CAPS);
    EXPECT_TRUE(input.IsHeld("Return"));
}

TEST_F(ScreenTest, BehindOtherWindowsItIsQuietAndLetsTheScreenLock) {
    const SDL_AudioDeviceID first = 2;  // SDL gives this id to the first sound device
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());
    // Losing the focus and being minimised have to act alike, and the matching event has to undo
    // both effects.
    for (auto [gone, back] : {std::pair(SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_FOCUS_GAINED),
                              {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED}}) {
        Window(gone);
        EXPECT_TRUE(SDL_IsScreenSaverEnabled());
        EXPECT_EQ(SDL_GetAudioDeviceStatus(first), SDL_AUDIO_PAUSED);
        Window(back);
        EXPECT_FALSE(SDL_IsScreenSaverEnabled());
        EXPECT_EQ(SDL_GetAudioDeviceStatus(first), SDL_AUDIO_PLAYING);
    }
}

TEST_F(ScreenTest, AWindowThatNeverGetsTheFocusIsInTheBackgroundUntilItIsClicked) {
    auto& screen = Engine::Screen();
    EXPECT_TRUE(screen.IsInForeground());
    // As many frames as the display shows in a second, which is long enough for the screen to stop
    // waiting for the focus.
    test->Frames(screen.RefreshRate());  // the dummy display gives the focus to nobody
    EXPECT_FALSE(screen.IsInForeground());
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
    SDL_Event click{};
    click.type = SDL_MOUSEBUTTONDOWN;
    click.button.button = SDL_BUTTON_LEFT;
    click.button.state = SDL_PRESSED;
    SDL_PushEvent(&click);
    test->Frames();
    EXPECT_TRUE(screen.IsInForeground());
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());
}

TEST_F(ScreenTest, SoundThatComesUpLateIsFoundWithTheFocus) {
    // SDL has no driver of this name, so the restarted engine has to run without sound.
    setenv("SDL_AUDIODRIVER", "none there", 1);
    Start();
    EXPECT_EQ(SDL_GetCurrentAudioDriver(), nullptr);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    // A usable driver is now named, but losing the focus doesn't start a new attempt; gaining it
    // does.
    Window(SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_EQ(SDL_GetCurrentAudioDriver(), nullptr);
    Window(SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_STREQ(SDL_GetCurrentAudioDriver(), "dummy");
}

TEST_F(ScreenTest, ADraggedBorderPaintsAnewOnlyOnceItRests) {
    auto& screen = Engine::Screen();
    int painted = 0;
    auto heard = screen.changed.Subscribe([&] { ++painted; });
    const float before = screen.Size().y;
    // Ten heights from 900 down to 720 pass, with two frames for each, which is too short a rest
    // to paint anew.
    for (int height = 900; height > 700; height -= 20) {
        SDL_SetWindowSize(SDL_GetWindowFromID(1), 420, height);
        test->Frames(2);
    }
    EXPECT_EQ(painted, 0);
    EXPECT_EQ(screen.Size().y, before);
    // About a fifth of a second without a change ends the wait. A single notice follows, and the
    // size jumps straight to the last height.
    test->Frames(screen.RefreshRate() / 5);
    EXPECT_EQ(painted, 1);
    EXPECT_EQ(screen.Size().y, 720);
}

TEST_F(ScreenTest, TheGroundComesBackAfterAResetOfTheGraphicsCard) {
    Object::Make("camera").Add<ArenaView>();
    auto& ground = Object::Make("ground").Add<GroundView>();
    ground.look = std::make_shared<GroundLook>();
    auto paintedBy = [&](int frames) {
        // Made is a running total, so the difference is what these frames painted. A ground at
        // rest has to give 0.
        const auto before = Picture::Made();
        test->Frames(frames);
        return Picture::Made() - before;
    };
    const auto all = paintedBy(30);
    EXPECT_GT(all, 0u);
    EXPECT_EQ(paintedBy(30), 0u);
    SDL_Event reset{};
    // After this event SDL's textures have to be made anew, so the count has to equal that of the
    // first 30 frames.
    reset.type = SDL_RENDER_DEVICE_RESET;
    SDL_PushEvent(&reset);
    EXPECT_EQ(paintedBy(30), all);
}

TEST_F(ScreenTest, TheGroundIsSeenInEachFrameAfterANewSize) {
    Object::Make("camera").Add<ArenaView>();
    auto& ground = Object::Make("ground").Add<GroundView>();
    ground.look = std::make_shared<GroundLook>();
    test->Frames(30);
    auto* window = SDL_GetWindowFromID(1);
    SDL_SetWindowSize(window, 420, 800);
    for (int frame = 0; frame < 30; ++frame) {
        test->Frames();
        // Asked for anew in each frame, because a new window size makes the old surface invalid.
        auto* shown = SDL_GetWindowSurface(window);
        // The pitch counts bytes, so the middle row is found in bytes before its pixels are read
        // as 32-bit numbers. The mask drops the top byte, and 0 then means black, a frame without
        // ground.
        auto* row = static_cast<const Uint8*>(shown->pixels) + shown->h / 2 * shown->pitch;
        EXPECT_NE(reinterpret_cast<const Uint32*>(row)[shown->w / 2] & 0xffffff, 0u) << "frame " << frame;
    }
}
