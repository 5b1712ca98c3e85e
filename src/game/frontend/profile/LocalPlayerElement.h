#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

class CreateProfileScreenController;
class SocialPlayer;
class SocialPlayers;
class ToasterManager;
class UIButton;
class VantorAppAnalytics;

// The user's own profile card. Its button copies the code that friends use to find the user. If the user has no name
// yet, the button asks for one. Template: Managed/profile/OwnCard.
class LocalPlayerElement final : public Component {
 public:
  void OnInjected() override;

 private:
  void Refresh(SocialPlayer* user);
  void CopyTag();

  Inject<CreateProfileScreenController> createProfile;
  Inject<ICoroutineRunner> runner;
  Inject<ToasterManager> toaster;
  Inject<SocialPlayers> social;
  Inject<VantorAppAnalytics> appAnalytics;

  Ref<UIButton> copyButton, chooseNameButton;
  std::string copySource = "hub";  // the name of the screen for the analytics

 public:
  using Authored = Fields<Component, &LocalPlayerElement::copyButton, &LocalPlayerElement::chooseNameButton,
                          &LocalPlayerElement::copySource>;
};

}  // namespace lumaro
