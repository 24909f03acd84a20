#pragma once

#include <string>
#include <vector>

#include "engine/ui/graphics/Text.h"

/// Writes one term, or one plain text, into several texts at once.
class LabelText : public Component {
public:
    const std::string& Term() const { return term; }
    void SetTerm(std::string);
    const std::string& Text() const { return term; }
    /// Shows the text as it is, in every language.
    void SetText(std::string);
    /// Shows the term's translation, or the term where there is none.
    void UpdateText();

    void OnCreate() override;

private:
    void Write(const std::string&);

    std::vector<Ref<::Text>> textElements;
    std::string term;
    bool isPlain = false;

public:
    FIELDS(LabelText, textElements, term)
};
