#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "debug/panel/DebugView.h"
#include "engine/base/Log.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"

/// Formats messages of the log for the screen, with line numbers: "07 [WARN]: …".
class LogLineFormat {
public:
    /// `between` separates the lines of the message. For an error with a stack trace, a line with its ShortFrames()
    /// follows.
    std::string Write(LogLevel, std::string_view message, std::string_view stackTrace, std::string_view between);
    /// Shortens a stack trace: "[q/r:42] " for each "at p/q/r:42". Frames of the system are left out.
    static std::string ShortFrames(std::string_view stackTrace);

private:
    int li = 0;
};

/// The last 150 messages of the log, the newest first. It records them as soon as the panel exists.
class DebugLogView : public Component, public IDebugPanelEvents {
public:
    void AddText(LogLevel, std::string_view message, std::string_view stackTrace);
    void SyncUI();
    void CopyLogs() const;
    void Dispose() { disposables.Dispose(); }

    void OnCreate() override;
    void OnPanelEnable() override;
    void OnPanelDisable() override { panelEnabled = false; }

private:
    std::string NewestFirst() const;

    Ref<Text> text;
    Ref<Button> copyButton;
    std::deque<std::string> logText;  // the messages, the oldest first
    LogLineFormat format;
    bool panelEnabled = false;

public:
    FIELDS(DebugLogView, text, copyButton)
};

/// Shows the last ten lines of the log in its object's text.
class DebugText : public RemoveOnProduction {
public:
    void AddText(LogLevel, std::string_view message, std::string_view stackTrace);

    void OnEnable() override;
    void OnDisable() override { disposables.Dispose(); }

    FIELDS(DebugText)

private:
    LogLineFormat format;
};
