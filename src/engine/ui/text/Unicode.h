#pragma once
#include <string>
#include <string_view>

namespace engine {

// As ToUtf16 and ToUtf8, but into a text that keeps its memory: for texts that change in every frame.
void AssignUnits(std::u16string& to, std::string_view utf8);
void AssignText(std::string& to, std::u16string_view units);

}  // namespace engine
