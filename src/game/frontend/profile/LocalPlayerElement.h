#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

class CreateProfileScreenController;
class SocialPlayer;
class SocialPlayers;
class ToasterManager;
class UIButton;
class VantorAppAnalytics;

// The player's own card. Its button copies the tag by which friends find the player, or, as long as there is no name,
// asks for one. Ready-made: Managed/profile/OwnCard.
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
  std::string copySource = "hub";  // what analytics call the screen

 public:
  using Authored = Fields<Component, &LocalPlayerElement::copyButton, &LocalPlayerElement::chooseNameButton,
                          &LocalPlayerElement::copySource>;
};

}  // namespace lumaro
