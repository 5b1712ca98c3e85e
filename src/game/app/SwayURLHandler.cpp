/*
 * Sorts links by their prefix: a reward link goes to the claimer of the session, and everything
 * else, "action:" links included, goes to the platform. The static functions cut the id out of a
 * link without acting on it.
 */
#include "game/app/SwayURLHandler.h"

#include "engine/app/Application.h"

namespace lumaro {

void SwayURLHandler::HandleURL(const std::string& url) {
  if (url.empty()) return;
  if (!IsDeeplinkUrl(url)) {
    Application::OpenUrl(url);
    return;
  }
  constexpr auto channel = "DeeplinkRewards";
  const std::string id = GetDeeplinkRewardId(url);
  if (id.empty()) {
    Logger::WarnCh(channel, "Deeplink reward from URL can't be retrieved:", url);
    return;
  }
  Logger::LogCh(channel, "Got deeplink reward id:", id, "from URL:", url);
  // Null in the handler of the app, since the injection is optional.
  if (deeplinkRewardClientSystem) deeplinkRewardClientSystem->ClaimRewardLink(id);
  else Logger::WarnCh(channel, "Deeplink system not available. Ignoring request:", url);
}

std::string SwayURLHandler::GetDeeplinkRewardId(std::string_view url) {
  return IsDeeplinkUrl(url) ? GetStringAfterPrefix(url, deeplinkRewardPrefix) : "";
}

std::string SwayURLHandler::GetActionId(std::string_view url) {
  return IsActionUrl(url) ? GetStringAfterPrefix(url, actionPrefix) : "";
}

std::string SwayURLHandler::GetStringAfterPrefix(std::string_view fullString, std::string_view prefix) {
  // substr throws when it starts beyond the end, so the start is capped at the length.
  // "action:shop" is cut after 7 characters and gives "shop"; a bare prefix gives an empty text.
  return std::string(fullString.substr(std::min(prefix.size(), fullString.size())));
}

}  // namespace lumaro
