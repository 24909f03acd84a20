#pragma once

#include <optional>

#include "engine/world/Template.h"
#include "ui/widgets/popovers/Popover.h"

/// One popover for many objects: it appears at the one that was tapped. Any release of the finger closes it, so call
/// Show one frame after the tap.
class PopoverControllerDynamic : public Component {
public:
    Origin anchorOrigin = Origin::TopCenter, transformOrigin = Origin::BottomCenter;
    float gap = 77;

    /// The texts are shown as they are, not translated. If the popover of the same `id` is open or still fading, this
    /// only closes it.
    void Show(glm::vec3 position, const std::string& header, const std::string& text, int id);
    void Hide();
    void SetHeader(const std::string&);
    void SetText(const std::string&);

    void OnFrame() override;
    void OnDisable() override;

private:
    std::shared_ptr<Template> original;
    Ref<Popover> viewInstance;
    std::optional<int> m_lastId;

public:
    FIELDS(PopoverControllerDynamic, original, anchorOrigin, transformOrigin, gap)
};
