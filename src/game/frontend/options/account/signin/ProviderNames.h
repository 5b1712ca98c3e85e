#pragma once
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"
#include "game/text/Lang.h"
#include "game/ui/images/CatalogueImage.h"
#include "model/config/interface.h"

namespace lumaro {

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
