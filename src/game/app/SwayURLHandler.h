#pragma once

namespace lumaro {

// Claims the reward that a link names. A session binds it.
class IRewardLinkClaimer {
 public:
  virtual ~IRewardLinkClaimer() = default;
  virtual void ClaimRewardLink(const std::string& deeplinkRewardId) = 0;
};

// Follows a link in a text or a news story. "deeplinkreward:ID" claims that reward; any other link goes to
// Application::OpenUrl. "action:ID" is only recognised here: the news screens turn it into a button.
// The app and the session each bind one; the app's cannot claim rewards.
class SwayURLHandler final : public Object {
 public:
  void HandleURL(const std::string& url);

  static bool IsDeeplinkUrl(std::string_view url) { return url.starts_with(deeplinkRewardPrefix); }
  static bool IsActionUrl(std::string_view url) { return url.starts_with(actionPrefix); }
  // Both are empty for a link of another kind.
  static std::string GetDeeplinkRewardId(std::string_view url);
  static std::string GetActionId(std::string_view url);

 private:
  static constexpr std::string_view deeplinkRewardPrefix = "deeplinkreward:", actionPrefix = "action:";
  static std::string GetStringAfterPrefix(std::string_view fullString, std::string_view prefix);

  Inject<IRewardLinkClaimer> deeplinkRewardClientSystem{optional};
};

}  // namespace lumaro
