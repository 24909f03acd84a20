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

/// Plays the game without a player: 60 frames for each second, but as fast as possible. Each line is a command or an
/// expectation:
///
///     tap Play                          # or Popup/Close: the Close below the Popup
///     tap 0.5,0.2                       # a point: 0 to 1 from the left, and from the bottom
///     press Play 1.5                    # holds the finger on it for 1.5 seconds
///     drag 0.5,0.2 0.5,0.6 1.5          # from one point to another in 1.5 seconds
///     drag Tile1 RingLeft 0.3 0.6       # from object to object; first holds it for 0.6 seconds
///     hold Right 2                      # holds a key for 2 seconds
///     type Search "yeti"                # replaces the text of an input field
///     wait 0.5
///     expect scene Main within 3
///     expect object Play
///     expect no object Play             # "no" also works with scene and text
///     expect text Coins "1 284"
///     expect sound Tap                  # is playing, or was started within the last second
///     expect silence MenuMusic          # isn't playing; without a name: no sound is
///     expect switch current_world lava  # a switch or state of the sounds
///     open ShowRoom                     # opens a scene
///     leave                             # puts the application into the background
///     return                            # brings it back to the foreground
///     away 24                           # leaves, and returns after 24 hours
///     kill                              # ends the game at once, without saving
///     restart                           # kills the game and starts it again
///     shot picture.png
///     listen fight.wav                  # records the sound from now on
class Script {
public:
    /// Throws an Error if a line has an unknown command.
    Script(std::string_view text, std::string name);

    enum class End { Finished, Killed };
    /// Throws an Error when an expectation fails, with the line and what was found instead. For the command `restart`,
    /// `startAgain` must end the running engine and return the new one.
    End Run(Engine&, std::function<Engine&()> startAgain = {});

    /// The game can add commands to scripts. A command gets the words after its name, and runs as many frames as it
    /// needs.
    using Words = std::vector<std::string>;
    using Command = std::function<void(Script&, const Words&)>;
    static void Add(const std::string& name, Command);

    static double Number(std::string_view word);  ///< throws an Error if the word isn't a number
    void Do(const Words& line);
    void Frames(double seconds);
    double Played() const { return double(frames) / 60; }  ///< how many seconds the script has played
    /// If set, called for each frame, for code that checks or measures frames. It must call Engine::Frame itself.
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
