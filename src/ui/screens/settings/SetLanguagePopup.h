#pragma once

#include <optional>

#include "engine/flow/Sequence.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/widgets/buttons/ButtonText.h"

/// A button for each language of the game, then a confirmation in the chosen language. Afterwards the menu is loaded
/// anew.
class SetLanguagePopup : public Component {
public:
    void Open();
    void SetLanguageIntent(int index);
    void OnConfirmClicked() { ChangeState(true); }
    void OnCancelClicked();
    void UpdateView();
    static int CurrentSelectedLanguageIndex();

    void OnStart() override;

private:
    void ChangeState(bool forward);
    static void SetLanguage(int index);
    void Close(bool withReload);
    void UpdateSpriteImages();
    void UpdateTexts(std::optional<int> overrideLanguageIndex);

    Tween m_activeSequence;
    std::optional<int> m_wantSelectLanguage;
    int m_currentState = 0;  // the index of the visible panel

    std::vector<Ref<ButtonText>> m_languageLabels;  // the buttons' texts, in the order of the languages in game.yaml
    std::vector<Ref<Object>> m_panels;
    Ref<FadeGroup> m_canvasGroup;
    Ref<Image> m_background;
    Ref<Text> m_changeLanguageQuestion, m_changeLanguageAreYouSure;
    Ref<ButtonText> m_changeLanguageCancel, m_changeLanguageConfirm;

public:
    FIELDS(SetLanguagePopup, m_languageLabels, m_panels, m_canvasGroup, m_background, m_changeLanguageQuestion,
           m_changeLanguageAreYouSure, m_changeLanguageCancel, m_changeLanguageConfirm)
    CALLS(OnConfirmClicked, OnCancelClicked)
};
