#include "core/text/CharReplacer.h"

#include "core/objects/Error.h"

namespace core {

// Finds placeholders: the innermost pairs of brackets. `write` receives the key, and returns false if it does not know
// it.
template <class Write>
static void Replace(CharArray& target, std::string_view text, DelimiterType type, Write&& write) {
  char opening = "[{(<"[static_cast<int>(type)], closing = "]})>"[static_cast<int>(type)];
  std::size_t written = 0, searched = 0;
  for (;;) {
    std::size_t open = text.find(opening, searched);
    std::size_t close = open == text.npos ? open : text.find(closing, open);
    if (close == text.npos) break;
    open = text.rfind(opening, close);
    searched = close + 1;
    target.Write(text.substr(written, open - written));
    bool known = write(text.substr(open + 1, close - open - 1));
    written = known ? searched : open;
  }
  target.Write(text.substr(written));
}

CharReplacer& CharReplacer::CleanShared() {
  thread_local CharReplacer shared;
  shared.Clear();
  return shared;
}

CharReplacer& CharReplacer::AddBinding(std::string_view key, Value value) {
  if (bound > 50) throw InvalidOperationError("There are over 50 bindings. Are you not clearing them after each use?");
  if (bound == bindings.size()) bindings.emplace_back();
  Binding& binding = bindings[bound++];
  binding.key = key;
  binding.value = std::move(value);
  return *this;
}

CharReplacer& CharReplacer::Bind(std::string_view key, std::string_view value) {
  AddBinding(key, OwnText());
  bindings[bound - 1].text = value;
  return *this;
}

void CharReplacer::Clear() {
  for (Binding& binding : std::span(bindings).first(bound))
    binding.value = OwnText();  // frees the captures of a Writer
  bound = 0;
}

void CharReplacer::Binding::WriteTo(CharArray& target) const {
  std::visit(
      [&](const auto& held) {
        using Kind = std::decay_t<decltype(held)>;
        if constexpr (std::is_same_v<Kind, Decimal>)
          target.Write(held.number, held.maxDecimalPlaces, held.minDecimalPlaces);
        else if constexpr (std::is_same_v<Kind, const CharArray*>) target.Write(*held);
        else if constexpr (std::is_same_v<Kind, Writer>) held(target);
        else if constexpr (std::is_same_v<Kind, OwnText>) target.Write(text);
        else target.Write(held);
      },
      value);
}

void CharReplacer::WriteReplacedTo(CharArray& target, std::string_view delimitedString,
                                   DelimiterType delimiterType) const {
  Replace(target, delimitedString, delimiterType, [&](std::string_view key) {
    auto found =
        std::find_if(bindings.rend() - bound, bindings.rend(), [&](const Binding& each) { return each.key == key; });
    if (found == bindings.rend()) return false;
    found->WriteTo(target);
    return true;
  });
}

CharArray& WriteReplaced(
    CharArray& target, std::string_view delimitedString,
    const std::unordered_map<std::string, std::string>& replacements, DelimiterType delimiterType) {
  Replace(target, delimitedString, delimiterType, [&](std::string_view key) {
    auto found = std::ranges::find_if(replacements, [&](const auto& entry) { return entry.first == key; });
    if (found == replacements.end()) return false;
    target.Write(found->second);
    return true;
  });
  return target;
}

}  // namespace core
