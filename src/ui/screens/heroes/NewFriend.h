#pragma once

#include <string>

/// A locked hero whose tokens the player has all: he can join for a few coins.
namespace NewFriend {
/// `tokensToCome` are those that a battle has brought and that haven't been granted yet.
bool CanJoin(const std::string& hero, int tokensToCome = 0);
/// Whether the player is told of him again and again, until he has joined: not if his quality is lower than the
/// selected hero's. Such a hero is only marked in the list.
bool IsWanted(const std::string& hero);
/// The first wanted one who can join. Those that the player has the coins for go first; empty if there is nobody.
std::string Next();
/// For example "Theo can join!"
std::string Announcement(const std::string& hero);
}  // namespace NewFriend
