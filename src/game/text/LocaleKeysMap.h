#pragma once

namespace lumaro {

// Turns the device's language into the codes that support, analytics and the help centre use.
// A language is named as Application::SystemLanguage names it: "English".
struct LocaleKeysMap {
  static std::string GetIso6391Key(std::string_view language);  // "en"; empty for a language without a code
  // "zh" becomes "zh-hk", "zh-cn" or "zh-tw" by the device's region. Other keys stay as they are.
  static std::string ProcessKeyFromIso6391(const std::string& key);
  static std::string GetSystemIso6391Key(const std::string& fallback);
  static std::string GetLocaleCode(std::string_view locale);  // "en" of "en@calendar=gregorian"
  // The help centre's language for the one that the player reads; "English" where it has none.
  static std::string GetZendeskLang();
};

}  // namespace lumaro
