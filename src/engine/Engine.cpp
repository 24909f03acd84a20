/*
 * Owns the engine's parts, gives static access to them and runs them frame by frame. The
 * constructor builds `Parts`, applies the options and registers types. The accessors go through
 * `current`, which is set while the parts are being built and cleared after they are gone. `Frame`
 * advances the parts in a fixed order, from input through the world, routines and layout to
 * drawing. A change of the active scene also triggers a release of unused memory.
 */
#include "engine/Engine.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/behaviour/BehaviourTree.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Theme.h"
#include "engine/draw/fonts/Font.h"
#include "engine/draw/models/Sprites.h"
#include "engine/draw/puppet/Cutout.h"
#include "engine/flow/Strand.h"
#include "engine/flow/Tween.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/sound/SoundBank.h"
#include "engine/sound/Sounds.h"
#include "engine/system/Device.h"
#include "engine/system/Files.h"
#include "engine/system/GameInfo.h"
#include "engine/system/Heap.h"
#include "engine/system/Http.h"
#include "engine/system/Preferences.h"
#include "engine/system/Threads.h"
#include "engine/text/Terms.h"
#include "engine/ui/Ui.h"
#include "engine/world/Assets.h"
#include "engine/world/Scenes.h"
#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "engine/world/World.h"

/// The engine's parts. Each may use those before it, as they are created in this order and destroyed in the reverse
/// one.
struct Engine::Parts {
    // Members are created in the order of their declaration, not of this list: `game` is read
    // before `files` needs its name, and `preferences` exists before `device`. `current` is set
    // just before `assets` is created, so later parts can reach earlier ones through the accessors
    // in their constructors; parts declared before `assets` can't.
    explicit Parts(const EngineOptions& options)
        : assets((current = this, options.content)),
          screen(options.window),
          files(options.data.empty() ? ::Files::UsualFolder(game.name) : options.data),
          device(preferences, options.window),
          settles(options.settle) {}

    /// Called for each new scene: drops the pictures that the last scenes haven't drawn, and returns freed memory to
    /// the operating system. That waits a frame, in which the new scene has painted its own pictures into that memory.
    void GiveBackMemory() {
        sprites.Age();
        Cutout::AgePrints();
        font.Age();
        ui.panels.Age();
        // The lambda captures nothing, as it is gone before the coroutine resumes in a later
        // frame.
        givingBack.Run([]() -> Routine {
            co_await NextFrame();
            Heap::GiveBack();
        }());
    }

    // Declared first, so it outlives the other parts. Many types below need `::`, since inside
    // `Engine` their plain names mean its accessors.
    Signal<> ending;
    ::Time time;
    ::Random random;
    ::Input input;
    ::Types types;
    ::Physics physics;
    ::Navigation navigation;
    ::World world;
    ::Assets assets;
    GameInfo game{GameInfo::Read(assets)};
    ::Theme theme{assets};
    ::Screen screen;
    ::Font font;
    ::Sprites sprites;
    ::Routines routines{time};
    RoutineOwner givingBack;
    ::Tweens tweens{time};
    ::Ui ui;
    ::TreeVariables treeVariables;
    ::Scenes scenes;
    ::Files files;
    ::Preferences preferences{files};
    ::Http http;
    ::Threads threads;
    ::Device device;
    ::Terms terms;
    ::Sounds sounds;
    bool settles;
};

// One pointer serves the whole program, so only one engine can be in use at a time.
Engine::Parts* Engine::current = nullptr;

Engine::Engine(const EngineOptions& options) {
    Heap::KeepWhatIsFreed();
    parts = std::make_unique<Parts>(options);
    if (options.wallClock) parts->time.SetWallClock(*options.wallClock);
    // What counts is whether a seed is given, so 0 is applied as well.
    if (options.seed) parts->random.Seed(*options.seed);
    parts->types.Add<Template>();
    parts->types.Add<SceneTemplate>();
    RegisterPhysics(parts->types);
    RegisterNavigation(parts->types);
    RegisterAnimation(parts->types);
    RegisterUi(parts->types);
    parts->types.Add<Texts>();
    parts->types.Add<SoundBank>();
    if (options.window) parts->sounds.Open();
    RegisterBehaviour(parts->types);
    RegisterDraw(parts->types);
    parts->scenes.activeChanged.Subscribe([this](auto, auto) { parts->GiveBackMemory(); });
}

Engine::~Engine() {
    parts->scenes.UnloadAllButKept();
    // Raised while the kept objects still exist, so that listeners among them can react.
    parts->ending.Raise();
    parts->scenes.UnloadAll();
    // `current` still points to the parts while they are destroyed, so a destructor can reach
    // those created before it; clearing the pointer first would break such calls.
    parts.reset();
    current = nullptr;
}

// Like the accessors below, this uses `current` without a check, so it must not be called before
// an engine exists or after it is gone.
Signal<>& Engine::Ending() {
    return current->ending;
}
Time& Engine::Time() {
    return current->time;
}
Random& Engine::Random() {
    return current->random;
}
Types& Engine::Types() {
    return current->types;
}
Assets& Engine::Assets() {
    return current->assets;
}
World& Engine::World() {
    return current->world;
}
Scenes& Engine::Scenes() {
    return current->scenes;
}
Routines& Engine::Routines() {
    return current->routines;
}
Tweens& Engine::Tweens() {
    return current->tweens;
}
TreeVariables& Engine::TreeVariables() {
    return current->treeVariables;
}
Input& Engine::Input() {
    return current->input;
}
Physics& Engine::Physics() {
    return current->physics;
}
Navigation& Engine::Navigation() {
    return current->navigation;
}
Files& Engine::Files() {
    return current->files;
}
Preferences& Engine::Preferences() {
    return current->preferences;
}
const GameInfo& Engine::Game() {
    return current->game;
}
Http& Engine::Http() {
    return current->http;
}
Threads& Engine::Threads() {
    return current->threads;
}
Device& Engine::Device() {
    return current->device;
}
Ui& Engine::Ui() {
    return current->ui;
}
Theme& Engine::Theme() {
    return current->theme;
}
Screen& Engine::Screen() {
    return current->screen;
}
Font& Engine::Font() {
    return current->font;
}
Terms& Engine::Terms() {
    return current->terms;
}
Sounds& Engine::Sounds() {
    return current->sounds;
}
Sprites& Engine::Sprites() {
    return current->sprites;
}

void Engine::Frame(float seconds) {
    auto& p = *parts;
    if (p.settles) {
        p.threads.Settle();
        p.http.Settle();
    }
    p.http.Advance();
    // Comes before the calls that read `Delta`, so that physics and navigation use this frame's
    // step.
    p.time.Advance(seconds);
    p.screen.ReadEvents();
    p.input.Advance();
    p.world.RunStarts();
    p.ui.pointer.Advance();
    p.physics.RunFrame(p.time.Delta());
    p.navigation.RunFrame(p.time.Delta());
    p.world.RunFrames();
    p.routines.RunFrame();
    p.tweens.RunFrame();
    p.world.RunLateFrames();
    // Follows the late frames, so that layouts take in what was changed during them.
    p.ui.layouts.ArrangeMarked();
    // A second pass for what was created since the first one, before the end-of-frame routines and
    // the drawing.
    p.world.RunStarts();
    p.routines.RunEndOfFrame();
    p.sounds.Advance();
    p.world.Remove();
    p.scenes.Remove();
    // Drawing follows the removals, and is skipped without a window or while the screen is frozen.
    if (p.screen.HasWindow() && !p.screen.IsFrozen()) p.screen.DrawFrame();
}
