#pragma once

#include <string>

class Object;

/// Finds an object that the player sees, by its name or by a path like "Popup/Close". Objects of a popup come before
/// those of the scene below it.
Object* FindSeen(const std::string& path);
