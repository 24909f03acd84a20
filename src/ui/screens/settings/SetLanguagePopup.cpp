#include "ui/screens/settings/SetLanguagePopup.h"

#include <algorithm>

#include "core/Constants.h"
#include "engine/Engine.h"
#include "engine/base/Letters.h"
#include "engine/system/GameInfo.h"
#include "engine/text/Terms.h"
#include "engine/ui/controls/Button.h"
#include "engine/world/Scenes.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/buttons/ButtonType.h"

static std::vector<std::string> OfferedLanguages() {
    std::vector<std::string> names;
    for (auto& [name, code] : Engine::Game().languages) names.push_back(name);
    return names;
}

static std::string TermOfLanguage(std::string_view name) {
    return "language." + LowerCase(name);
}

int SetLanguagePopup::CurrentSelectedLanguageIndex() {
    auto names = OfferedLanguages();
    auto found = std::ranges::find(names, Engine::Terms().Language());
    return found == names.end() ? 0 : int(found - names.begin());
}

void SetLanguagePopup::OnStart() {
    auto names = OfferedLanguages();
    for (int i = 0; auto& label : m_languageLabels) {
        label->SetTerm(TermOfLanguage(names.at(std::size_t(i))));
        disposables += label->Owner().FindInParents<Button>()->onClick.Subscribe([this, i] { SetLanguageIntent(i); });
        ++i;
    }
    UpdateView();
}

// ---- filling the popup

void SetLanguagePopup::UpdateView() {
    UpdateSpriteImages();
    UpdateTexts({});
}

void SetLanguagePopup::UpdateSpriteImages() {
    using enum ButtonTypeInternal;
    int current = CurrentSelectedLanguageIndex();
    for (int i = 0; auto& label : m_languageLabels)
        label->Owner().FindInParents<ButtonType>()->SetType(i++ == current ? Regular : Navigation);
}

void SetLanguagePopup::UpdateTexts(std::optional<int> overrideLanguageIndex) {
    auto& terms = Engine::Terms();
    auto language =
        overrideLanguageIndex ? OfferedLanguages().at(std::size_t(*overrideLanguageIndex)) : terms.Language();
    m_changeLanguageQuestion->SetValue(terms.FindIn(language, "settings.changelanguagequestion"));
    m_changeLanguageAreYouSure->SetValue(terms.FindIn(language, "settings.surechangelanguage"));
    m_changeLanguageConfirm->SetText(terms.FindIn(language, "common.confirm"));
    m_changeLanguageCancel->SetText(terms.FindIn(language, "common.cancel"));
}

// ---- choosing and confirming a language

void SetLanguagePopup::SetLanguageIntent(int index) {
    if (m_currentState != 0) return;  // a language was chosen already, and a second tap on it must not confirm it
    m_wantSelectLanguage = index;
    ChangeState(true);
    UpdateTexts(index);
}

void SetLanguagePopup::OnCancelClicked() {
    ChangeState(false);
    UpdateView();
}

/// Goes to the next or previous panel. Past the last or first one the popup closes, and the visible panel stays while
/// it fades.
void SetLanguagePopup::ChangeState(bool forward) {
    if (Owner().Find<Popup>()->IsClosing()) return;
    m_currentState += forward ? 1 : -1;
    if (m_currentState < 0) return Close(false);
    if (m_currentState == int(m_panels.size())) {
        SetLanguage(m_wantSelectLanguage.value_or(CurrentSelectedLanguageIndex()));
        return Close(true);
    }
    for (int i = 0; auto& panel : m_panels) panel->SetActive(i++ == m_currentState);
}

void SetLanguagePopup::SetLanguage(int index) {
    Engine::Terms().SetLanguage(OfferedLanguages().at(std::size_t(index)));
}

void SetLanguagePopup::Open() {
    m_activeSequence.Kill();
    m_activeSequence =
        Sequence(*this).Append(OpacityTo(*m_canvasGroup, 1, 0.3f)).Append(OpacityTo(*m_background, 1, 0.2f));
}

void SetLanguagePopup::Close(bool withReload) {
    m_activeSequence.Kill();
    m_activeSequence = OpacityTo(*m_canvasGroup, 0, 0.3f);
    Owner().Find<Popup>()->CloseAfter(m_activeSequence, [withReload] {
        if (withReload) Engine::Scenes().Load(Constants::SceneNames::Main);
    });
}

void GameSceneManager::OpenLanguagePopup() {
    OpenPopup<SetLanguagePopup>("SetLanguage", [](SetLanguagePopup& popup) { popup.Open(); });
}
