#pragma once
#include <functional>
#include <unordered_map>
#include <variant>

#include "core/text/CharArray.h"

namespace core {

enum class DelimiterType { SquareBracket, CurlyBracket, RoundBracket, AngleBracket };

// Replaces placeholders in a text by values:
//   CharReplacer::CleanShared().Bind("score", 1500).WriteReplacedTo(text, "Score: [score]");      "Score: 1,500"
// A bracketed word without a value stays as it is. Brackets inside values are not replaced.
// A replacer that is cleared and filled again allocates no memory.
class CharReplacer {
 public:
  using Writer = std::function<void(CharArray& target)>;

  // Returns an empty replacer that this thread shares, for short texts. The next call empties it again.
  static CharReplacer& CleanShared();

  // A second value for the same key replaces the first. Numbers are written as the player reads them.
  CharReplacer& Bind(std::string_view key, std::string_view value);
  CharReplacer& Bind(std::string_view key, const char* value) {
    return Bind(key, std::string_view(value ? value : ""));
  }
  CharReplacer& Bind(std::string_view key, int value) { return AddBinding(key, value); }
  CharReplacer& Bind(std::string_view key, std::uint32_t value) { return AddBinding(key, value); }
  CharReplacer& Bind(std::string_view key, float value, int maxDecimalPlaces = 2, int minDecimalPlaces = 0) {
    return AddBinding(key, Decimal{value, maxDecimalPlaces, minDecimalPlaces});
  }
  // Refers to the CharArray, so its text at the time of writing is used.
  CharReplacer& Bind(std::string_view key, const CharArray& charArray) { return AddBinding(key, &charArray); }
  // For all other kinds of values.
  CharReplacer& Bind(std::string_view key, Writer writeTo) { return AddBinding(key, std::move(writeTo)); }
  void Clear();

  void WriteReplacedTo(CharArray& target, std::string_view delimitedString,
                       DelimiterType delimiterType = DelimiterType::SquareBracket) const;

 private:
  struct OwnText {};  // the value is Binding::text
  struct Decimal {
    float number;
    int maxDecimalPlaces, minDecimalPlaces;
  };
  using Value = std::variant<OwnText, int, std::uint32_t, Decimal, const CharArray*, Writer>;
  struct Binding {
    std::string key;
    std::string text;
    Value value;
    void WriteTo(CharArray& target) const;
  };
  CharReplacer& AddBinding(std::string_view key, Value value);
  std::vector<Binding> bindings;  // cleared ones stay, so that their strings keep their memory
  std::size_t bound = 0;          // the number of bindings in use
};

// The same with the values of a map.
CharArray& WriteReplaced(CharArray& target, std::string_view delimitedString,
                         const std::unordered_map<std::string, std::string>& replacements,
                         DelimiterType delimiterType = DelimiterType::SquareBracket);

}  // namespace core
