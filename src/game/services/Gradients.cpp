/*
 * Turns a gradient from the content into the engine's, with alpha and colour keys going through
 * the same template. The lambdas fill in only the value, because KeysOf sets each time afterwards.
 */
#include "game/services/Gradients.h"

#include "game/services/Colours.h"
#include "model/config/common.h"

namespace lumaro {

static constexpr std::size_t kMostKeys = 8;

template <class Key, class List, class Make>
static std::vector<Key> KeysOf(const List& list, bool reversed, Make make) {
  std::vector<Key> keys(std::min(static_cast<std::size_t>(list.size()), kMostKeys));
  std::size_t i = 0;
  for (const auto& each : list) {
    // Keys beyond the eighth overwrite the last slot. Of ten keys, the first seven stay and the
    // tenth ends up in slot 7.
    Key& key = keys[std::min(i++, kMostKeys - 1)];
    key = make(each);
    // Reversing mirrors only the time, so 0.25 becomes 0.75. The keys keep the order of the
    // content.
    key.time = reversed ? 1 - each.Time : each.Time;
  }
  return keys;
}

Gradient ToGradient(const config::GradientTO& content, bool reverseGradient) {
  Gradient gradient;
  gradient.fixed = content.Mode != config::GradientMode::Blend;
  gradient.alphas = KeysOf<Gradient::AlphaKey>(content.AlphaKeys, reverseGradient, [](const auto& key) { return Gradient::AlphaKey{key.Alpha, 0}; });
  gradient.colors = KeysOf<Gradient::ColorKey>(content.ColorKeys, reverseGradient, [](const auto& key) { return Gradient::ColorKey{GetColorFromHexString(key.Color), 0}; });
  return gradient;
}

}  // namespace lumaro
