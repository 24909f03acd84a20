#pragma once

/// How the player left a section.
enum class SectionResult { Win, Loose, Quit, Skip };
