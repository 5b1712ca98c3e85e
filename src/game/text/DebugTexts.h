#pragma once

// Makes texts longer, to test whether a label has room for other languages. The text is repeated, with spaces in
// between.
namespace lumaro::DebugTexts {

constexpr int ForceMaxTextFixedSize = 100;

std::string MaxTextFixed(const std::string& text);
std::string MaxTextDynamic(const std::string& text);  // short texts become three times as long, long ones 1.3 times
// Returns the key, or the text when the key is blank.
std::string KeyOrText(const std::string& key, const std::string& text);

}  // namespace lumaro::DebugTexts
