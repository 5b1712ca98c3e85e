#include "game/startup/boot/CompanyLogoScreen.h"

namespace lumaro {

Task<> CompanyLogoScreen::PlayPartnerAnim() {
  complete = false;
  partnerShown = true;
  if (partnerAnim) co_await partnerAnim->PlayCoroutine();
  complete = true;
}

Task<> CompanyLogoScreen::Play() {
  if (!partnerShown && !disableAnim) co_await PlayPartnerAnim();
  complete = false;
  if (anim && !disableAnim) co_await anim->PlayCoroutine();
  complete = true;
}

}  // namespace lumaro
