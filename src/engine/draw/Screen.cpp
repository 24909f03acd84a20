#include "engine/draw/Screen.h"

#include <SDL.h>
#include <SDL_image.h>
#include <fmt/format.h>

#include <algorithm>
#include <cstring>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Textures.h"
#include "engine/draw/Theme.h"
#include "engine/draw/fonts/Font.h"
#include "engine/draw/models/Sprites.h"
#include "engine/draw/raster/Raster.h"
#include "engine/input/Input.h"
#include "engine/sound/Sounds.h"
#include "engine/system/GameInfo.h"
#include "engine/system/Heap.h"
#include "engine/world/Assets.h"
#include "engine/world/World.h"

static const glm::vec2 shape{420, 914};

Screen::Screen(bool wantsWindow) {
    if (wantsWindow) OpenWindow();
}

float Screen::Scale() const {
    return size.x / shape.x;
}

/// The size of a phone's screen, or the largest size with the same proportions that fits on the display.
static glm::ivec2 SizeOnDisplay() {
    const int titleBar = 40;
    SDL_Rect room{0, 0, int(shape.x), int(shape.y) + titleBar};
    SDL_GetDisplayUsableBounds(0, &room);
    return shape * std::min({1.f, float(room.w) / shape.x, float(room.h - titleBar) / shape.y});
}

/// Whether the processor emulates OpenGL, because there is no graphics card.
static bool IsOpenGlInSoftware() {
    using GetString = const char* (*)(unsigned);
    auto get = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
    const char* drawnBy = get ? get(0x1f01) : nullptr;  // 0x1f01 is GL_RENDERER
    return drawnBy && (std::strstr(drawnBy, "llvmpipe") || std::strstr(drawnBy, "softpipe"));
}

/// Creates the renderer that SDL prefers, unless our own software renderer is faster. That one is only used on X11,
/// since on Wayland it would need OpenGL, too, to show its picture in the window.
static SDL_Renderer* NewRenderer(SDL_Window& window) {
    auto* made = SDL_CreateRenderer(&window, -1, SDL_RENDERER_PRESENTVSYNC);
    const bool mayChoose = !SDL_GetHint(SDL_HINT_RENDER_DRIVER) && SDL_GetCurrentVideoDriver() == std::string("x11");
    if (!made || !mayChoose || DrawsInSoftware(*made) || !IsOpenGlInSoftware()) return made;
    SDL_DestroyRenderer(made);
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    return SDL_CreateRenderer(&window, -1, SDL_RENDERER_SOFTWARE | SDL_RENDERER_PRESENTVSYNC);
}

void Screen::OpenWindow() {
    // The desktop can show this name to the player, as that of the program that keeps the screen on.
    SDL_SetHint(SDL_HINT_APP_NAME, Engine::Game().name.c_str());
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) throw Error(fmt::format("No window can be opened: {}", SDL_GetError()));
    // If there is no display, SDL would open an invisible window.
    if (SDL_GetCurrentVideoDriver() == std::string("offscreen") && !SDL_getenv("SDL_VIDEODRIVER")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw Error("No window can be opened: there is no display here.");
    }
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");  // otherwise SDL sends each shape by itself when a driver was chosen
    auto room = SizeOnDisplay();
    window.reset(SDL_CreateWindow(Engine::Game().name.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, room.x,
                                  room.y, SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI),
                 [](SDL_Window* opened) {
                     if (opened) SDL_DestroyWindow(opened);
                     SDL_QuitSubSystem(SDL_INIT_VIDEO);
                 });
    if (!window) throw Error(fmt::format("No window can be opened: {}", SDL_GetError()));
    auto* made = NewRenderer(*window);
    if (!made) throw Error(fmt::format("Nothing can be drawn in the window: {}", SDL_GetError()));
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(made, &info);
    Log::Info(fmt::format("The window is drawn by {}, on {}", info.name, SDL_GetCurrentVideoDriver()));
    renderer.reset(made, [held = window](SDL_Renderer* drawn) { SDL_DestroyRenderer(drawn); });
    Fit();
}

/// Called with the first frame, so that no window appears if the start of the game fails.
void Screen::ShowWindow() {
    if (auto& name = Engine::Game().icon; !name.empty()) {
        std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> icon(IMG_Load(Engine::Assets().File(name).c_str()),
                                                                      SDL_FreeSurface);
        if (icon) SDL_SetWindowIcon(window.get(), icon.get());
    }
    SDL_ShowWindow(window.get());
    auto least = SizeOnDisplay() / 2;
    SDL_SetWindowMinimumSize(window.get(), least.x, least.y);
    framesToFocus = RefreshRate();
}

/// Called in each frame. A desktop reports the focus a moment after the window has appeared, but nothing at all if it
/// never gives it. So, after a second without focus, this counts as losing it.
void Screen::ExpectFocus() {
    if (framesToFocus == 0 || --framesToFocus > 0) return;
    if (!(SDL_GetWindowFlags(window.get()) & SDL_WINDOW_INPUT_FOCUS)) HandleWindowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
}

int Screen::RefreshRate() const {
    SDL_DisplayMode mode{};
    if (window) SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window.get()), &mode);
    return std::max(mode.refresh_rate, 60);
}

static std::shared_ptr<SDL_Surface> NewMemory(glm::ivec2 size) {
    auto* made = SDL_CreateRGBSurfaceWithFormat(0, size.x, size.y, 32, SDL_PIXELFORMAT_RGB888);
    if (!made) throw Error(fmt::format("Nothing can be drawn in memory: {}", SDL_GetError()));
    return {made, SDL_FreeSurface};
}

std::shared_ptr<SDL_Renderer> Screen::Renderer() {
    if (renderer) return renderer;
    memory = NewMemory(size);
    auto* made = SDL_CreateSoftwareRenderer(memory.get());
    if (!made) throw Error(fmt::format("Nothing can be drawn in memory: {}", SDL_GetError()));
    renderer.reset(made, [held = memory](SDL_Renderer* drawn) { SDL_DestroyRenderer(drawn); });
    return renderer;
}

/// The largest area of the window with the picture's proportions. The rest of the window is filled with the colour
/// `ink`.
Rect Screen::RoomInWindow() const {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer.get(), &width, &height);
    const glm::vec2 all(std::max(width, 1), std::max(height, 1));
    const glm::vec2 room = glm::max(glm::round(shape * std::min(all.x / shape.x, all.y / shape.y)), glm::vec2(1));
    return {glm::floor((all - room) * 0.5f), room};
}

void Screen::Fit() {
    seen = RoomInWindow();
    size = seen.size;
    limitsPictures = false;  // the next frame must paint all pictures again, or parts of the screen would be black
    changed.Raise();
}

/// Called in each frame. Adapts the picture to the window's new size only after the player has finished resizing it,
/// since each size needs all pictures painted again.
void Screen::FitWhenRested() {
    if (seen.size != size && --framesToRest <= 0) Fit();
}

void Screen::Add(Drawer& drawer, DrawLayer layer) {
    drawers[std::size_t(layer)].push_back(&drawer);
}

void Screen::Remove(Drawer& drawer) {
    for (auto& layer : drawers) std::erase(layer, &drawer);
}

void Screen::DrawLayers() {
    Batch batch(*Renderer());
    for (int i = 0; i < layers; ++i) {
        std::vector<std::pair<float, Drawer*>> order;
        for (auto* drawer : drawers[std::size_t(i)]) order.emplace_back(drawer->Distance(), drawer);
        std::ranges::stable_sort(order, std::greater(), [](auto& entry) { return entry.first; });
        for (auto [distance, drawer] : order) try {
                drawer->Draw(batch, DrawLayer(i));
            } catch (...) {
                Log::Caught("drawing");
            }
    }
    batch.Flush();
    Engine::Sprites().Settle();
    Engine::Font().Settle();
}

static SDL_Rect WholePixels(const Rect& rect) {
    return {int(rect.at.x), int(rect.at.y), int(rect.size.x), int(rect.size.y)};
}

void Screen::Compose() {
    auto held = Renderer();
    picturesLeft = 4;
    SDL_RenderSetViewport(held.get(), nullptr);
    auto rest = Engine::Theme().ink;
    SDL_SetRenderDrawColor(held.get(), Uint8(rest.r * 255), Uint8(rest.g * 255), Uint8(rest.b * 255), 255);
    if (window) SDL_RenderClear(held.get());
    if (!DrawsInSoftware(*held)) {
        const glm::vec2 stretch = seen.size / size, corner = glm::round(seen.at / stretch);
        SDL_Rect view{int(corner.x), int(corner.y), int(size.x), int(size.y)};
        SDL_RenderSetScale(held.get(), stretch.x, stretch.y);
        SDL_RenderSetViewport(held.get(), &view);
        DrawLayers();
        SDL_RenderFlush(held.get());
        SDL_RenderSetScale(held.get(), 1, 1);
        return;
    }
    if (!memory || glm::vec2(memory->w, memory->h) != size) memory = NewMemory(size);
    Raster raster({static_cast<Dot*>(memory->pixels), size, memory->pitch / int(sizeof(Dot))});
    raster.Clear(Packed({0, 0, 0}));
    DrawLayers();
    SDL_RenderFlush(held.get());
    SDL_Rect view = WholePixels(seen);
    if (window) SDL_BlitScaled(memory.get(), nullptr, SDL_GetWindowSurface(window.get()), &view);
}

void Screen::Freeze(double seconds) {
    frozenUntil = Engine::Time().Real() + seconds;
}

bool Screen::IsFrozen() const {
    return Engine::Time().Real() < frozenUntil;
}

void Screen::DrawFrame() {
    if (minimised) return;
    if (window) {
        if (!std::exchange(shown, true)) ShowWindow();
        ExpectFocus();
        FitWhenRested();
    }
    Compose();
    limitsPictures = true;
    if (picturesLeft > 0) Heap::WarmUp();  // a frame that paints many pictures has no time for it
    if (window) SDL_RenderPresent(renderer.get());
}

void Screen::SavePicture(const std::filesystem::path& path) {
    if (seen.size != size) Fit();
    limitsPictures = false;
    Compose();
    limitsPictures = true;
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> picture(
        SDL_CreateRGBSurfaceWithFormat(0, int(size.x), int(size.y), 24, SDL_PIXELFORMAT_RGB24), SDL_FreeSurface);
    SDL_Rect view = WholePixels(seen);
    if (!picture ||
        SDL_RenderReadPixels(renderer.get(), &view, picture->format->format, picture->pixels, picture->pitch) ||
        IMG_SavePNG(picture.get(), path.c_str()))
        throw Error(fmt::format("{} can't be written: {}", path.string(), SDL_GetError()));
}

void Screen::ReadEvents() {
    if (!window) return;
    for (SDL_Event event; SDL_PollEvent(&event);) HandleEvent(event);
}

void Screen::WaitForEvents(double seconds) {
    if (window && !SDL_WaitEventTimeout(nullptr, int(seconds * 1000))) framesToRest = 0;
}

/// Converts a point of the window to a position on the picture: 0 to 1 from left to right, and from bottom to top.
glm::vec2 Screen::FromWindow(int x, int y) const {
    int width = 1, height = 1, wide = 1, high = 1;
    SDL_GetWindowSize(window.get(), &width, &height);
    SDL_GetRendererOutputSize(renderer.get(), &wide, &high);
    glm::vec2 pixel(float(x * wide) / float(width), float(y * high) / float(height));
    glm::vec2 part = glm::clamp((pixel - seen.at) / seen.size, 0.f, 1.f);
    return {part.x, 1 - part.y};
}

void Screen::HandleEvent(const SDL_Event& event) {
    auto& input = Engine::Input();
    switch (event.type) {
        case SDL_MOUSEMOTION:
            return input.Move(FromWindow(event.motion.x, event.motion.y));
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            // Without a keyboard, some desktops never report the focus. A click shows that the player is here.
            if (!focused && event.button.state == SDL_PRESSED) HandleWindowEvent(SDL_WINDOWEVENT_FOCUS_GAINED);
            input.Move(FromWindow(event.button.x, event.button.y));
            return event.button.state == SDL_PRESSED ? input.Press() : input.Release();
        case SDL_MOUSEWHEEL:
            return input.Turn(event.wheel.preciseY);
        case SDL_KEYDOWN:  // the key is named by its position, since W, A, S and D are elsewhere on some keyboards
            // Ignores repeats of a held key. After Alt+Return, Return is often released later than Alt, so its repeats
            // would count as Return alone.
            if (event.key.repeat || event.key.keysym.mod & (KMOD_ALT | KMOD_CTRL | KMOD_GUI)) return;
            return input.Hold(SDL_GetScancodeName(event.key.keysym.scancode));
        case SDL_KEYUP:
            return input.Let(SDL_GetScancodeName(event.key.keysym.scancode));
        case SDL_TEXTINPUT:  // the right Alt key is allowed, since it types letters on some keyboards
            if (SDL_GetModState() & (KMOD_LALT | KMOD_CTRL | KMOD_GUI)) return;
            return input.Type(event.text.text);
        case SDL_WINDOWEVENT:
            return HandleWindowEvent(event.window.event);
        case SDL_APP_WILLENTERBACKGROUND:
            return Engine::World().SetPaused(true);
        case SDL_APP_DIDENTERFOREGROUND:
            return Engine::World().SetPaused(false);
        case SDL_RENDER_TARGETS_RESET:
        case SDL_RENDER_DEVICE_RESET:
            limitsPictures = false;  // the next frame must paint all pictures again, since they are lost
            return changed.Raise();
        case SDL_QUIT:
            closed = true;
    }
}

void Screen::HandleWindowEvent(int event) {
    switch (event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            seen = RoomInWindow();
            framesToRest = shown ? RefreshRate() / 5 : 0;
            return;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
        case SDL_WINDOWEVENT_FOCUS_LOST:
            focused = event == SDL_WINDOWEVENT_FOCUS_GAINED;
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_MAXIMIZED:
        case SDL_WINDOWEVENT_RESTORED:
            minimised = event == SDL_WINDOWEVENT_MINIMIZED;
            break;
        default:
            return;
    }
    const bool isHere = IsInForeground();
    isHere ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();  // the display may sleep if the game is hidden
    Engine::Sounds().Suspend(!isHere);
    Engine::World().SetFocused(isHere);
    Engine::World().SetPaused(!isHere);
}
