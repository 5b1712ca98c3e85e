#pragma once
#include "game/ui/motion/FlowMotion.h"

namespace lumaro {

// The maker's name, in the first scene: what is seen while the game's own screens are being loaded.
class CompanyLogoScreen final : public Component {
 public:
  bool HasPartnerAnim() const { return bool(partnerAnim); }
  Task<> PlayPartnerAnim();
  Task<> Play();  // a partner's logo first, unless that has been shown
  bool Complete() const { return complete; }

 private:
  bool disableAnim = false;
  Ref<FlowMotion> partnerAnim, anim;
  bool complete = false, partnerShown = false;

 public:
  using Authored =
      Fields<Component, &CompanyLogoScreen::disableAnim, &CompanyLogoScreen::partnerAnim, &CompanyLogoScreen::anim>;
};

}  // namespace lumaro
