#pragma once

#include <optional>

#include "engine/draw/Screen.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Painted.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Visual.h"

class Canvas;
class Icon;
class Types;

/// The interface of all open scenes: arranges it, draws it and finds what a finger meets.
class Ui : public Drawer {
public:
    Ui();
    ~Ui() override;

    Layouts layouts;
    Pointer pointer;
    Painted<const Icon*> icons;
    Painted<PanelLook> panels;

    void Add(Canvas&);
    void Remove(Canvas&);

    /// All that takes hits there, the topmost first. In pixels of the screen, from its lower left.
    std::vector<Object*> HitsAt(glm::vec2 pixels);
    void Draw(Batch&, DrawLayer) override;

    /// The part of the screen that no camera hole and no rounded corner takes away, in pixels from the lower left.
    Rect SafeArea() const;
    void SetSafeArea(std::optional<Rect> area) { safeArea = area; }

private:
    void Look();
    void Collect(Object&, Surroundings);

    std::vector<Canvas*> canvases;
    std::vector<Shown> shown;
    std::optional<Rect> safeArea;
    Disposables disposables;
};

/// The widgets and layouts that scenes can name.
void RegisterUi(Types&);
