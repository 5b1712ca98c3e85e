#pragma once
#include "core/text/Utf16.h"
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"
#include "game/services/social/SocialPlayer.h"
#include "game/text/Lang.h"
#include "game/ui/images/CatalogueImage.h"
#include "model/config/interface.h"

namespace lumaro {

// An account without a name is called by the beginning of its id.
inline std::string AccountNameOf(const SocialPlayer& player) {
  return player.Name().empty() ? Concat("ID ", Utf16Prefix(player.Clide, 8)) : player.Name();
}

// The name and the icon of a sign-in provider, for the account dialogs. Without an entry in the content, the name is
// that of the enum value.
struct ProviderNames {
  static std::string NameOf(ThirdPartyLoginProviderType type, const config::ThirdPartyLoginUiConfig* uiConfig) {
    return uiConfig && uiConfig->nameLoc() ? Lang::Tran(uiConfig->nameLoc()) : std::string(EnumName(type));
  }
  static void ShowIcon(const Ref<SwayFlowImage>& image, const config::ThirdPartyLoginUiConfig* uiConfig) {
    if (!image) return;
    const Ptr<EngineAsset> icon = uiConfig ? uiConfig->icon() : nullptr;
    image->Owner()->SetActive(bool(icon));
    if (icon) image->LoadImage(icon);
  }
};

}  // namespace lumaro
