#pragma once

#include <optional>

#include "engine/draw/Cache.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Visual.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/pointer/Pointer.h"

class Canvas;
class Types;

/// The interface of all open scenes: arranges it, draws it and finds what a finger touches.
class Ui : public Drawer {
public:
    Ui();
    ~Ui() override;

    Layouts layouts;
    Pointer pointer;
    /// Pictures of panels that don't change, in the sizes in which they were last seen.
    Cache<PanelLook::Key, std::shared_ptr<Picture>> panels{24 << 20};  // bytes

    void Add(Canvas&);
    void Remove(Canvas&);

    /// All objects that take hits at a point, the topmost first. `pixels` count from the lower left of the screen.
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

/// The widgets and layouts that scenes can name. A popup is a scene made of the templates in content/ui:
///
///     - template: Popup
///       name: Reward
///       RewardPopup: {}                                # the popup's own component, with HandleTake and HandleClose
///       inside:
///         Window: {Rectangle: {size: [940, 1000]}}
///         Title: {Text: {text: Well done!}}
///         Close: {Button: {onClick: Reward.HandleClose}}
///         Body:                                        # a column
///           children:
///             - {name: Picture, Rectangle: {size: [260, 260]}, Image: {icon: Star}}
///             - name: Words
///               Rectangle: {size: [760, 0]}              # as high as the text
///               Text: {text: "You won <color=sun>120</color> <sprite=Coin>", size: 50}
///             - {template: ProgressBar, name: Chest, Slider: {value: 0.6}}
///             - name: Take
///               template: Button
///               Image: {colour: good}
///               Button: {onClick: Reward.HandleTake}
///               inside: {Label: {Text: {text: Take}}}
void RegisterUi(Types&);
