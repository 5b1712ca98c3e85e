#include "game/text/DebugTexts.h"

#include "core/text/Utf16.h"

namespace lumaro::DebugTexts {

static std::string RepeatedTo(const std::string& text, int length) {
  std::string result = text;
  for (int missing = length - Utf16Length(result); missing > 0; missing = length - Utf16Length(result))
    result += Concat(" ", Utf16Prefix(text, missing - 1));
  return result;
}

static float GrowthOf(int length) {
  constexpr std::pair<int, float> kUpTo[] = {{10, 3.0f}, {20, 2.0f}, {30, 1.8f}, {50, 1.6f}, {70, 1.4f}};
  for (auto [longest, factor] : kUpTo)
    if (length <= longest) return factor;
  return 1.3f;
}

std::string MaxTextFixed(const std::string& text) { return RepeatedTo(text, ForceMaxTextFixedSize); }

std::string MaxTextDynamic(const std::string& text) {
  const int length = Utf16Length(text);
  return RepeatedTo(text, static_cast<int>(std::nearbyint(static_cast<float>(length) * GrowthOf(length))));
}

std::string KeyOrText(const std::string& key, const std::string& text) {
  return key.find_first_not_of(" \t\r\n") == std::string::npos ? text : key;
}

}  // namespace lumaro::DebugTexts
