#pragma once

#include <string>

class Object;

/// What the player sees under that name, or "Popup/Close" below another: a popup's before those of the scene below it.
Object* FindSeen(const std::string& path);
