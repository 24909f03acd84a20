#pragma once

class Types;

/// The classes of the game that its content may name, room by room.
void RegisterGame(Types&);

/// The scene that a start of the game opens.
inline constexpr const char* firstScene = "Loading";
