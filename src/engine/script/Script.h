#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Engine;
class Listener;
class Object;

/// Plays the game by itself, a line for each command or expectation, 60 frames a second and as fast as it can:
///
///     tap Play                          # also Popup/Close: the one below that object
///     tap 0.5,0.2                       # a point: across and up the screen, from 0 to 1
///     press Play 1.5                    # a finger rests on it for so many seconds
///     drag 0.5,0.2 0.5,0.6 1.5          # from one point to another, in seconds
///     drag Tile1 RingLeft 0.3 0.6       # objects, too; the finger rests for 0.6 seconds before it moves
///     hold Right 2
///     type Search "yeti"                # taps the field, rubs out what it holds, and writes
///     wait 0.5
///     expect scene Main within 3
///     expect object Play
///     expect no object Play             # or no scene, or no such text
///     expect text Coins "1 284"
///     expect sound Tap                  # it can be heard, or was posted within the last second
///     expect silence MenuMusic          # it can't be heard; without a name: nothing can
///     expect switch current_world lava  # or a state
///     open ShowRoom                     # a scene
///     leave                             # the application goes to the background, and
///     return                            # comes back
///     away 24                           # both, with so many hours between
///     kill                              # ends at once; nothing more is saved
///     restart                           # the same, and the game starts again
///     shot picture.png
///     listen fight.wav                  # writes down what is heard from now on
class Script {
public:
    /// Throws an Error for a line that it doesn't know.
    Script(std::string_view text, std::string name);

    enum class End { Finished, Killed };
    /// Throws an Error at the first expectation that fails: which line, and what was found instead. For `restart`,
    /// `startAgain` must end the running engine and return the next one.
    End Run(Engine&, std::function<Engine&()> startAgain = {});

    /// A command that the game adds: it gets the words after its name and steps frames as it needs.
    using Words = std::vector<std::string>;
    using Command = std::function<void(Script&, const Words&)>;
    static void Add(const std::string& name, Command);

    static double Number(std::string_view word);  ///< throws an Error for a word that is none
    void Do(const Words& line);
    void Frames(double seconds);
    double Played() const { return double(frames) / 60; }  ///< seconds
    /// Replaces Engine::Frame for each frame: for code that watches or measures them.
    std::function<void(Engine&)> step;

private:
    struct Line {
        int number;
        Words words;
    };
    static std::map<std::string, Command>& Commands();
    void Expect(Words words);
    void Restart();

    std::string name;
    std::vector<Line> lines;
    Engine* engine = nullptr;
    std::function<Engine&()> startAgain;
    long frames = 0;
    std::shared_ptr<Listener> listener;
};
