#pragma once
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"
#include "game/text/Lang.h"
#include "game/ui/images/CatalogueImage.h"
#include "model/config/interface.h"

namespace lumaro {

// The provider's name and picture as the account dialogs show them. A provider that the content does not describe has
// the name of its type.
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
