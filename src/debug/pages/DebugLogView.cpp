/*
 * Turns log messages into numbered, coloured text and shows them in two places: a page that keeps
 * a queue of messages, and a text that trims itself to its last lines. Each has its own formatter,
 * so each counts its lines separately. The page goes on recording while hidden, but redraws only
 * while its panel is open.
 */
#include "debug/pages/DebugLogView.h"

#include <fmt/format.h>
#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Letters.h"
#include "engine/base/LogLines.h"
#include "engine/system/Device.h"

/// Removes the first line from the text, with its line break, and returns it.
static std::string_view TakeLine(std::string_view& text) {
    // "a\nb" gives "a" and leaves "b". Without a line break the whole text is taken, and min()
    // stops the removal at its end.
    auto line = text.substr(0, text.find('\n'));
    text.remove_prefix(std::min(line.size() + 1, text.size()));
    return line;
}

std::string LogLineFormat::Write(LogLevel level, std::string_view message, std::string_view stackTrace,
                                 std::string_view between) {
    const char* label = level == LogLevel::Error     ? "<color=red>[ERROR]</color>"
                        : level == LogLevel::Warning ? "<color=yellow>[WARN]</color>"
                                                     : "<color=blue>[INFO]</color>";
    std::string written;
    // Runs once more than there are line breaks: "a\nb" makes two numbered lines, and an empty
    // message still makes one. On the last line `left` is 0, so no separator follows it.
    for (auto left = std::ranges::count(message, '\n'); left >= 0; --left)
        written += fmt::format("{:02} {}: {}{}", ++li, label, TakeLine(message), left ? between : "");
    if (level == LogLevel::Error && !IsBlank(stackTrace)) written += "\n" + ShortFrames(stackTrace);
    return written;
}

static std::string_view LastTwoParts(std::string_view path) {
    // In "p/q/r" the last slash is at 3 and the one before at 1, so "q/r" is returned. In "q/r"
    // the second search finds nothing, and npos + 1 wraps to 0, which keeps the whole path. A last
    // slash at 0 is handled first, because last - 1 would wrap.
    auto last = path.rfind('/');
    return last == path.npos || last == 0 ? path : path.substr(path.rfind('/', last - 1) + 1);
}

static std::string ShortFramesOfLine(std::string_view line) {
    std::string frames;
    for (auto at = line.find("at"); at != line.npos; at = line.find("at", at + 1)) {
        auto colon = line.find(':', at);
        // Requires a blank after "at" and at least one character before the colon, which rules out
        // the "at" inside "Update".
        if (colon == line.npos || colon < at + 4 || !IsBlank(line.substr(at + 2, 1))) continue;
        auto path = line.substr(at + 3, colon - at - 3), rest = line.substr(colon + 1);
        auto number = rest.substr(0, rest.find_first_not_of("0123456789"));
        if (number.empty()) continue;
        if (!path.starts_with("System") && !path.starts_with('<'))
            frames += fmt::format("[{}:{}] ", LastTwoParts(path), number);
        // Goes on from the colon, so that an "at" within the path just read isn't tried as another
        // frame.
        at = colon;
    }
    return frames;
}

std::string LogLineFormat::ShortFrames(std::string_view stackTrace) {
    std::string frames;
    while (!stackTrace.empty()) frames += ShortFramesOfLine(TakeLine(stackTrace));
    return frames;
}

// ---- DebugLogView

void DebugLogView::OnCreate() {
    disposables += LogLines().Subscribe([this](auto... line) { AddText(line...); });
    text->SetValue("");
    copyButton->onClick.Subscribe([this] { CopyLogs(); });
}

void DebugLogView::AddText(LogLevel level, std::string_view message, std::string_view stackTrace) {
    logText.push_back(format.Write(level, message, stackTrace, ""));
    if (logText.size() > 150) logText.pop_front();
    SyncUI();
}

void DebugLogView::OnPanelEnable() {
    panelEnabled = true;
    SyncUI();
}

void DebugLogView::SyncUI() {
    // Joining the whole queue for each message is skipped while the panel is closed;
    // OnPanelEnable() catches up.
    if (panelEnabled) text->SetValue(NewestFirst());
}

void DebugLogView::CopyLogs() const {
    Engine::Device().CopyToClipboard(NewestFirst());
}

std::string DebugLogView::NewestFirst() const {
    return fmt::format("{}", fmt::join(logText.rbegin(), logText.rend(), "\n"));
}

// ---- DebugText

void DebugText::OnEnable() {
    disposables += LogLines().Subscribe([this](auto... line) { AddText(line...); });
}

void DebugText::AddText(LogLevel level, std::string_view message, std::string_view stackTrace) {
    auto& text = *Owner().Find<Text>();
    std::string all =
        text.Value() + (text.Value().empty() ? "" : "\n") + format.Write(level, message, stackTrace, "\n");
    // A view into `all`: trimming only moves its start, and the text is copied once at the end.
    std::string_view kept = all;
    // With 12 lines this removes two from the top, the oldest, and leaves ten.
    for (auto lines = std::ranges::count(all, '\n') + 1; lines > 10; --lines) TakeLine(kept);
    text.SetValue(std::string(kept));
}
