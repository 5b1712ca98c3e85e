#pragma once

namespace lumaro {

// Gives the player the reward of a link. Only a session binds it.
class IRewardLinkClaimer {
 public:
  virtual ~IRewardLinkClaimer() = default;
  virtual void ClaimRewardLink(const std::string& deeplinkRewardId) = 0;
};

// Opens a link in a text or a news story. "deeplinkreward:ID" gives the player that reward. Any other link is passed to
// Application::OpenUrl. This class only recognises "action:ID"; the news screens show a button for it.
// The app and the session each bind a SwayURLHandler. That of the app cannot give rewards.
class SwayURLHandler final : public Object {
 public:
  void HandleURL(const std::string& url);

  static bool IsDeeplinkUrl(std::string_view url) { return url.starts_with(deeplinkRewardPrefix); }
  static bool IsActionUrl(std::string_view url) { return url.starts_with(actionPrefix); }
  // Both functions return an empty text for other links.
  static std::string GetDeeplinkRewardId(std::string_view url);
  static std::string GetActionId(std::string_view url);

 private:
  static constexpr std::string_view deeplinkRewardPrefix = "deeplinkreward:", actionPrefix = "action:";
  static std::string GetStringAfterPrefix(std::string_view fullString, std::string_view prefix);

  Inject<IRewardLinkClaimer> deeplinkRewardClientSystem{optional};
};

}  // namespace lumaro
