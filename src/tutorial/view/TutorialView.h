#pragma once

#include <string>

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "tutorial/view/ShadeCarve.h"
#include "ui/widgets/popovers/Popover.h"

class TutorialModel;
class TutorialService;

/// Shows the running tutorial: a shade with a hole around one object, a hand that points at it, and a message; input
/// beside the hole can be blocked. It only reads the model.
class TutorialView : public Component {
public:
    void Init(TutorialService&);
    void RepresentPlay();
    /// Shows this tutorial instead of the present one.
    void Represent(TutorialModel&);
    bool IsRepresentMe(const TutorialModel&) const;
    /// Removes the shade, the message and the block of input.
    void Dispose();

    /// The hole that the hand points at, in fractions of the screen, from its lower left corner; empty while it is
    /// closing in.
    Rect Hole() const { return isCarved ? m_shadeCarve->Image().Hole() : Rect(); }

    void OnStart() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDestroy() override { Unsubscribe(); }

private:
    Routine SubscribeAfterFrame();
    void Subscribe();
    void Unsubscribe();
    void SetState(bool takesInput);
    void Fade(bool state);
    void FadeScreen(bool isDark);

    void Mark(const std::string& markId);
    Routine Point(std::string markId);
    void OnCarve();
    void OnEndCarve();
    void ShowPopover();
    Origin GetIntelligenceTailOrigin() const;

    void Block(const std::string& markId);
    Routine RetryBlock(std::string markId);
    bool TryBlock(const std::string& markId);

    Ref<Rectangle> m_messagePosDelta, m_markerGo;
    Ref<Object> m_messageGo, m_content, m_hand;
    Ref<Text> m_message, m_title;
    Ref<Image> m_fade;
    Ref<ShadeCarve> m_shadeCarve;
    Ref<FadeGroup> m_graphicRaycaster, m_canvasGroup;

    Ref<Popover> m_popover;
    Ref<TutorialModel> m_model;
    Ref<TutorialService> m_tutorialService;
    bool isStartDeferred = false;
    bool isCarved = false;  // whether the hole has closed in on the present marker
    int markings = 0;       // counts the calls of Mark(): a callback of an earlier call is ignored
    Disposables m_unsubscribe, m_unlockInput, m_markReposition, m_cancelPopover, retry;
    Tween m_fadeCanvasGroup, darkening;

public:
    FIELDS(TutorialView, m_messagePosDelta, m_messageGo, m_message, m_title, m_fade, m_content, m_shadeCarve,
           m_markerGo, m_hand, m_graphicRaycaster, m_canvasGroup)
};
