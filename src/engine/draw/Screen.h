#pragma once

#include <array>
#include <filesystem>
#include <glm/glm.hpp>
#include <memory>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Rect.h"

struct SDL_Surface;
struct SDL_Window;
union SDL_Event;

/// The layers of a picture, from the lowest to the topmost.
enum class DrawLayer { Ground, Shadows, Objects, Effects, Labels, Shots, Interface };
NAMES(DrawLayer, Ground, Shadows, Objects, Effects, Labels, Shots, Interface)

/// Something to be seen. Components join the screen in OnEnable and leave it in OnDisable.
class Drawer {
public:
    virtual ~Drawer() = default;
    virtual void Draw(Batch&, DrawLayer) = 0;
    /// Within a layer, the farthest is drawn first. Equal ones keep the order in which they joined.
    virtual float Distance() const { return 0; }
};

/// What the player sees: a window of a phone's shape, or a picture in memory when there is none.
class Screen {
public:
    /// Throws an Error when a window is wanted and can't be opened.
    explicit Screen(bool window);

    void Add(Drawer&, DrawLayer);
    /// Removes it from all layers.
    void Remove(Drawer&);

    /// The picture's size in pixels. It keeps its proportions however the window is resized.
    glm::vec2 Size() const { return size; }
    /// Pixels in each of the design's units, of which the screen is 420 wide.
    float Scale() const;
    /// How many bytes `count` pictures of the screen's size take.
    std::size_t BytesOfScreens(std::size_t count) const { return count * std::size_t(size.x * size.y) * 4; }
    /// Raised when pictures must be made again: the screen has another size, or the graphics card has lost them.
    Signal<> changed;

    /// Handles what the player did, and what happened to the window, since the last frame.
    void ReadEvents();
    /// Sleeps until there is an event to read, for so many seconds at most.
    void WaitForEvents(double seconds);
    bool WasClosed() const { return closed; }
    /// Whether the window is seen and has the focus. Otherwise the application is paused.
    bool IsInForeground() const { return focused && !minimised; }
    int RefreshRate() const;  ///< pictures a second on the window's display

    bool HasWindow() const { return window != nullptr; }
    void DrawFrame();
    /// Each frame paints only a few new pictures of things that already have one, so that it isn't late. Ask before
    /// painting one; `count` is higher for a picture that takes as long as several.
    bool MayPaint(int count = 1) { return !limitsPictures || (picturesLeft -= count) + count > 0; }
    /// Like MayPaint, for things that aren't on the screen yet. They also wait in a frame that must paint everything.
    bool MayPaintAhead(int count) { return limitsPictures && MayPaint(count); }
    /// Draws the frame with everything new in it, and writes it as PNG. Throws an Error when the file can't be written.
    void SavePicture(const std::filesystem::path&);

    /// Shared, since pictures must not outlive it.
    std::shared_ptr<SDL_Renderer> Renderer();

private:
    void OpenWindow();
    void ShowWindow();
    Rect RoomInWindow() const;
    void Fit();
    void FitWhenRested();
    void HandleEvent(const SDL_Event&);
    void HandleWindowEvent(int event);
    void Compose();
    void DrawLayers();
    glm::vec2 FromWindow(int x, int y) const;

    static constexpr int layers = int(DrawLayer::Interface) + 1;
    std::array<std::vector<Drawer*>, layers> drawers;
    std::shared_ptr<SDL_Window> window;
    std::shared_ptr<SDL_Surface> memory;
    std::shared_ptr<SDL_Renderer> renderer;
    glm::vec2 size{420, 914};
    Rect seen{{0, 0}, size};  // the picture in the window: stretched while its border is dragged
    int framesToRest = 0;     // after the last change of the window's size, until all is painted in it
    int picturesLeft = 0;
    bool limitsPictures = true, closed = false, focused = true, minimised = false, shown = false;
};
