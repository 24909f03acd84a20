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

/// The layers of the screen, from the lowest to the highest.
enum class DrawLayer { Ground, Shadows, Objects, Effects, Labels, Shots, Interface };
NAMES(DrawLayer, Ground, Shadows, Objects, Effects, Labels, Shots, Interface)

/// Base class for everything that is drawn on the screen. Components add themselves in OnEnable and remove themselves
/// in OnDisable.
class Drawer {
public:
    virtual ~Drawer() = default;
    virtual void Draw(Batch&, DrawLayer) = 0;
    /// Within a layer, drawers with a greater distance are drawn first. If it is equal, the one added first is drawn
    /// first.
    virtual float Distance() const { return 0; }
};

/// The picture that the player sees, in a window with the proportions of a phone. Without a window, it is drawn into
/// memory.
class Screen {
public:
    /// Throws an Error if `window` is set but no window can be opened.
    explicit Screen(bool window);

    void Add(Drawer&, DrawLayer);
    /// Removes the drawer from all layers.
    void Remove(Drawer&);

    /// The size of the picture in pixels. It has the same proportions even if the window has others.
    glm::vec2 Size() const { return size; }
    /// How many pixels a unit of the game's design has. The design is for a screen 420 units wide.
    float Scale() const;
    /// Returns how many bytes `count` pictures of the screen's size take.
    std::size_t BytesOfScreens(std::size_t count) const { return count * std::size_t(size.x * size.y) * 4; }
    /// Raised when all pictures must be painted again, since the screen's size has changed or the graphics card has
    /// lost them.
    Signal<> changed;

    /// Handles all events since the last frame: the player's input, and changes of the window.
    void ReadEvents();
    /// For a game in the background: waits until an event arrives, but at most for `seconds`.
    void WaitForEvents(double seconds);
    bool WasClosed() const { return closed; }
    /// Whether the window is visible and has the focus. If not, the application is paused.
    bool IsInForeground() const { return focused && !minimised; }
    int RefreshRate() const;  ///< frames a second that the window's display shows; at least 60

    /// Leaves the shown picture as it is for the next `seconds`, or until this is called with 0. Meanwhile, frames
    /// aren't drawn and don't wait for the display. For work behind a loading screen that is spread over several
    /// frames.
    void Freeze(double seconds);
    bool IsFrozen() const;

    bool HasWindow() const { return window != nullptr; }
    void DrawFrame();
    /// Whether this frame has time to paint another picture. Call this before painting a picture that can wait, for
    /// example because the object still has an older one. If painting takes as long as for several pictures, pass their
    /// `count`.
    bool MayPaint(int count = 1) { return !limitsPictures || (picturesLeft -= count) + count > 0; }
    /// Like MayPaint, for objects that aren't visible yet. Always false in a frame that must paint all pictures again.
    bool MayPaintAhead(int count) { return limitsPictures && MayPaint(count); }
    /// Paints all pictures that are missing, draws the frame and writes it as a PNG file. Throws an Error if that
    /// fails.
    void SavePicture(const std::filesystem::path&);

    /// Shared, since pictures keep the renderer alive as long as they exist.
    std::shared_ptr<SDL_Renderer> Renderer();

private:
    void OpenWindow();
    void ShowWindow();
    void ExpectFocus();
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
    Rect seen{{0, 0}, size};  // area of the window that shows the picture; if `size` is different, it is stretched
    int framesToRest = 0;     // frames until all pictures are painted for the window's new size
    int framesToFocus = 0;    // frames until the window must have the focus; 0: it is no longer expected
    int picturesLeft = 0;
    double frozenUntil = 0;  // in real seconds since the engine started
    bool limitsPictures = true, closed = false, focused = true, minimised = false, shown = false;
};
