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

/// The user interface of all open scenes. Arranges and draws it, and finds the widgets that a finger touches.
class Ui : public Drawer {
public:
    Ui();
    ~Ui() override;

    Layouts layouts;
    Pointer pointer;
    /// Cached pictures of panels that aren't changing at the moment. Above 24 MB, those used longest ago are removed.
    Cache<PanelLook::Key, std::shared_ptr<Picture>> panels{24 << 20};

    void Add(Canvas&);
    void Remove(Canvas&);

    /// Returns all objects with `hits` at a point, the topmost first. `pixels` are measured from the lower left corner
    /// of the screen.
    std::vector<Object*> HitsAt(glm::vec2 pixels);
    void Draw(Batch&, DrawLayer) override;

    /// The part of the screen without camera holes and rounded corners, in pixels from the lower left corner.
    Rect SafeArea() const;
    void SetSafeArea(std::optional<Rect> area) { safeArea = area; }

private:
    void Look();
    void Collect(Object&, DrawState);

    std::vector<Canvas*> canvases;
    std::vector<Shown> shown;
    std::optional<Rect> safeArea;
    Disposables disposables;
};

/// Registers the widgets and layouts, so that scenes can use them. A popup is a scene made of the templates in
/// content/ui:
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
