#pragma once
#include <string>
#include <string_view>

namespace engine {

// Like ToUtf16 and ToUtf8, but the target keeps its memory. Use them for texts that change in every frame.
void AssignUnits(std::u16string& to, std::string_view utf8);
void AssignText(std::string& to, std::u16string_view units);

}  // namespace engine
