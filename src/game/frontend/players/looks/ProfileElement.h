#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/UIElement.h"
#include "model/vantor.model/cosmetics.fwd.h"

namespace lumaro::logic {
class StarMilestonesSystem;
class UserCallingCards;
class UserGrades;
}  // namespace lumaro::logic

namespace lumaro {

class BadgeElement;
class CallingCardElement;
class DynamicContextImage;
class FlowMotion;
class ProfileImageProvider;
class SocialPlayer;
class SocialPlayers;
class SwayText;
class UIButton;
class UsernameElement;

// Shows a player and updates itself when the player changes. All its parts are optional in the template. Template:
// Managed/profile/PlayerCard.
//   profileElement->Setup(player);
class ProfileElement final : public UIElement {
 public:
  void Setup(const Ref<SocialPlayer>& player, Callback<> onSelected = {});
  // Shows only a calling card, without a player.
  void Setup(const Ptr<CallingCardTemplate>& card, Callback<> onSelected = {});
  void Setup(const Ptr<model::CallingCardTO>& card, Callback<> onSelected = {});
  void SetCustomIcon(const Ref<Texture>& texture);  // shown until the player changes
  void Clear();

  void OnStarted() override;
  void OnEnabled() override { Follow(); }
  void OnDisabled() override { StopFollowing(); }

 private:
  void Follow();
  void StopFollowing();
  void SetupCard(const Ptr<CallingCardTemplate>& card, const Ptr<model::CallingCardTO>& record, Callback<> onSelected);
  void Refresh(SocialPlayer*);
  void ShowVenueBadge(int stars);
  void ShowCallingCard();
  void OnPictureSet();

  Inject<ProfileImageProvider> imageProvider;
  Inject<SocialPlayers> socialPlayers;
  Inject<logic::UserCallingCards> callingCards;
  Inject<logic::StarMilestonesSystem> starMilestonesSystem;
  Inject<logic::UserGrades> userGrades;

  bool AutoPopulateFromLocalPlayer = false;
  Ref<UsernameElement> usernameElement;
  Ref<SwayText> uniqueNameLabel, totalStars;
  Ref<DynamicContextImage> dynamicProfileIcon;
  Ref<BadgeElement> venueBadge;
  Ref<CallingCardElement> callingCardElement;
  Ref<UIButton> showProfileButton;
  Ref<FlowMotion> animIconChanged;  // played when the same player gets another picture

  Ref<SocialPlayer> profile;
  Callback<> onSelected;
  bool hasShownPicture = false;

 public:
  using Authored =
      Fields<UIElement, &ProfileElement::AutoPopulateFromLocalPlayer, &ProfileElement::usernameElement,
             &ProfileElement::uniqueNameLabel, &ProfileElement::totalStars, &ProfileElement::dynamicProfileIcon,
             &ProfileElement::callingCardElement, &ProfileElement::showProfileButton, &ProfileElement::venueBadge,
             &ProfileElement::animIconChanged>;
};

}  // namespace lumaro
