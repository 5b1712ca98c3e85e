#pragma once

namespace lumaro {

// Converts the device's language to the codes that support, analytics and the help centre use.
// Languages have the names of Application::SystemLanguage, such as "English".
struct LocaleKeysMap {
  static std::string GetIso6391Key(std::string_view language);  // "en"; empty for a language without a code
  // The device's region turns "zh" into "zh-hk", "zh-cn" or "zh-tw". Other keys do not change.
  static std::string ProcessKeyFromIso6391(const std::string& key);
  static std::string GetSystemIso6391Key(const std::string& fallback);
  static std::string GetLocaleCode(std::string_view locale);  // "en" for "en@calendar=gregorian"
  // Returns the help centre's language for the player's language, or "English" when the help centre lacks that
  // language.
  static std::string GetZendeskLang();
};

}  // namespace lumaro
