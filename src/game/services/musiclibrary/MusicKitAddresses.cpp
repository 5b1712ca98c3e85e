/*
 * Finds the base addresses of the web API and of the token server. The build setting wins, and the
 * game config's template is read only if that setting is empty. Trailing slashes are removed from
 * either, so the result never ends with one.
 */
#include "game/services/musiclibrary/MusicKitAddresses.h"

#include "game/config/AppConfig.h"
#include "game/config/values/VantorGameConfigExtensions.h"

namespace lumaro::musickit {

static std::string AddressFrom(const BuildSetting& setting, const config::GameConfig& gameConfig,
                               std::string_view extension) {
  std::string address = setting();
  // The check for this machine applies to the config's address alone. A build setting skips it.
  if (address.empty()) {
    using Extensions = VantorGameConfigExtensions;
    address = Extensions::GetString(Extensions::GetExtensionTemplate(&gameConfig, extension));
    if (!address.starts_with("http://127.0.0.1:")) return {};
  }
  while (address.ends_with('/')) address.pop_back();
  return address;
}

std::string MusicKitAddresses::WebApi(const config::GameConfig& gameConfig) {
  return AddressFrom(AppConfig::MUSICKIT_API_URL, gameConfig, "musickit-api-url");
}

std::string MusicKitAddresses::TokenServer(const config::GameConfig& gameConfig) {
  return AddressFrom(AppConfig::MUSICKIT_TOKEN_SERVER_URL, gameConfig, "musickit-token-server-url");
}

}  // namespace lumaro::musickit
