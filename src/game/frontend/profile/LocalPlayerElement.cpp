#include "game/frontend/profile/LocalPlayerElement.h"

#include "engine/app/Application.h"
#include "game/frontend/profile/naming/CreateProfileScreenController.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/popups/ToasterManager.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void LocalPlayerElement::OnInjected() {
  copyButton->AddListener({this, &LocalPlayerElement::CopyTag});
  chooseNameButton->AddListener({this, [this] { runner->StartCoroutine(createProfile->ShowCoroutine()); }});
  social->User().Changed.Add(this, &LocalPlayerElement::Refresh);
  Refresh(&social->User());
}

void LocalPlayerElement::Refresh(SocialPlayer* user) {
  copyButton->Owner()->SetActive(!user->Name().empty());
  chooseNameButton->Owner()->SetActive(user->Name().empty());
}

void LocalPlayerElement::CopyTag() {
  const std::string tag = social->User().UniqueName();
  Application::SetCopyBuffer(tag);
  appAnalytics->TrackEvent(DynamicEvent("social.copy_tag").Add("copy_source", copySource));
  toaster->AddToQueue(
      Lang::Tran("copied"), SwayLang::GetTranslator("merrow-menu-profile-copiedtag").Bind("name", tag).ToString());
}

}  // namespace lumaro
