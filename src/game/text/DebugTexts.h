#pragma once

// Longer forms of a text, to see whether a label has room for other languages. The text is repeated, with spaces
// between.
namespace lumaro::DebugTexts {

constexpr int ForceMaxTextFixedSize = 100;

std::string MaxTextFixed(const std::string& text);
std::string MaxTextDynamic(const std::string& text);  // short texts grow most: three times, long ones by a third
std::string KeyOrText(const std::string& key, const std::string& text);  // the text where the key is blank

}  // namespace lumaro::DebugTexts
