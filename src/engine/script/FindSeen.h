#pragma once

#include <string>

class Object;

/// Finds an active object by its name or by a path like "Popup/Close". Scenes that were opened later are searched
/// first, so the objects of a popup are found before those of the scene behind it.
Object* FindSeen(const std::string& path);
