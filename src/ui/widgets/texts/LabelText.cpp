/*
 * Writes a translated term or a plain text into a list of labels, and translates the term again
 * when the language changes. Both share one string, and isPlain tells which of them it holds.
 */
#include "ui/widgets/texts/LabelText.h"

#include "engine/Engine.h"
#include "engine/text/Terms.h"

void LabelText::OnCreate() {
    auto translate = [this] {
        if (!isPlain && !term.empty()) UpdateText();  // if there is no term, the texts stay as they are in the scene
    };
    translate();
    disposables += Engine::Terms().languageChanged.Subscribe(translate);
}

void LabelText::SetTerm(std::string next) {
    term = std::move(next);
    isPlain = false;
    UpdateText();
}

void LabelText::SetText(std::string text) {
    term = std::move(text);
    isPlain = true;
    // Goes past UpdateText(), which would translate a plain text that happens to equal a term.
    Write(term);
}

void LabelText::UpdateText() {
    Write(Engine::Terms().FindOrSame(term));
}

void LabelText::Write(const std::string& text) {
    for (auto& element : textElements)
        if (element) element->SetValue(text);
}
