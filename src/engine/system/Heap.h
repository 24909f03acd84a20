#pragma once

/// Controls how the program keeps freed memory. Getting new memory from the operating system is slow: for the pictures
/// of a popup, it takes longer than painting them.
namespace Heap {

/// From now on, freed memory isn't returned to the operating system until GiveBack() is called.
void KeepWhatIsFreed();
void GiveBack();
/// Call this in each frame that has time. It writes to a few pages of free memory, so that the operating system has
/// provided them before the next large pictures need them.
void WarmUp();

}  // namespace Heap
