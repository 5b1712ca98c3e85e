#pragma once
#include "model/sharedlang.h"

// The flags of a text in the language database.
namespace kestrun::sharedlang {

inline std::uint32_t MaskOf(TranslationFlags flag) { return 1u << static_cast<std::uint32_t>(flag) % 32; }

inline bool GetTranslationFlags(const Translation& text, TranslationFlags flag) {
  return text.translationFlags & MaskOf(flag);
}

inline void SetTranslationFlags(Translation& text, TranslationFlags flag, bool set) {
  if (set) text.translationFlags |= MaskOf(flag);
  else text.translationFlags &= ~MaskOf(flag);
}

inline bool doNotTranslate(const Translation& text) {
  return GetTranslationFlags(text, TranslationFlags::DoNotTranslate);
}
inline bool bakeInClient(const Translation& text) { return GetTranslationFlags(text, TranslationFlags::BakeInClient); }

}  // namespace kestrun::sharedlang
