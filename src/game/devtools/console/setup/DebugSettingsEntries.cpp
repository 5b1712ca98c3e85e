/*
 * Builds the "Settings" part of the console menu out of the fields of DeveloperSettings.
 * OnInjected calls Add once for each entry, and overload resolution picks the kind of entry: a
 * bool gives a toggle, an enum gives a choice of its values, and a setting with a vector of values
 * gives a list. Each overload hands the base class one callback that writes the setting and one
 * that reads it. No value is kept here, so the entry and the game work on the same stored setting.
 */
#include "game/devtools/console/setup/DebugSettingsEntries.h"

#include "game/config/DeveloperSettings.h"

namespace lumaro {

// The callbacks can refer to `item`, because DeveloperSettings exist until the process ends.

void DebugSettingsEntries::Add(std::string_view name, PlayerPrefKeyItem<bool>& item) {
  // The first callback gets no value, so it reads the setting at the time of the press and stores
  // the opposite. The second reads it again whenever the menu asks, so a change made elsewhere is
  // seen too. The name "Ads/Reward fails" becomes the path "Settings/Ads/Reward fails".
  AddToggle(Concat("Settings/", name), {this, [&item] { item.SetValue(!item.Value()); }},
            {this, [&item] { return item.Value(); }});
}

// The constraint leaves enums as the only type for this overload. A setting that is neither a bool
// nor an enum, such as a number, does not compile without a list of values.
template <class T>
requires std::is_enum_v<T> void DebugSettingsEntries::Add(std::string_view name, PlayerPrefKeyItem<T>& item) {
  // T is written out because the compiler cannot deduce it from callbacks in braces.
  AddEnum<T>(Concat("Settings/", name), {this, [&item](T value) { item.SetValue(value); }},
             {this, [&item] { return item.Value(); }});
}

template <class T>
void DebugSettingsEntries::Add(std::string_view name, PlayerPrefKeyItem<T>& item, std::vector<T> values) {
  // T comes from the setting alone, and the values in braces are converted to it. The vector is
  // taken by value, so it can be moved on to the entry, which needs it after this call has ended.
  AddList<T>(Concat("Settings/", name), std::move(values), {this, [&item](const T& value) { item.SetValue(value); }},
             {this, [&item] { return item.Value(); }});
}

void DebugSettingsEntries::OnInjected() {
  // The callbacks refer to the fields of the settings object and not to this local name, so they
  // still work after the method returns.
  DeveloperSettings& all = *settings;
  Add("Ads/Invalid unit id", all.DebugSettings_ReturnInvalidAdUnitId);
  Add("Ads/Reward fails", all.DebugSettings_ForceAdRewardFail);

  Add("AB tests/Choose them at the start", all.SelectABTestsEnabled);

  Add("Beatmapping/Beatmapping mode", all.DebugSettings_BeatmappingMode);
  Add("Beatmapping/Note sounds", all.DebugSettings_BeatmapperInteractionSounds);
  Add("Beatmapping/Note sounds by the engine", all.DebugSettings_BeatmapEngineAudioInteractionSound);
  Add("Beatmapping/Sound at a hold's end", all.DebugSettings_BeatmapHoldEndInteractionSound);
  // The setting's type is not an enum, so the choices must be given here. The plain 0 is a
  // constant that fits the setting's type, so it may stand beside the float values.
  Add("Beatmapping/Note sound delay, s", all.DebugSettings_BeatmapInteractionSoundDelay, {0, 0.02f, 0.05f, 0.1f, 0.2f});
  Add("Beatmapping/Device aspect ratio", all.DebugSettings_BeatmapDeviceAspectRatio);
  Add("Beatmapping/Device record", all.DebugSettings_BeatmapDeviceRecord);

  Add("Downloads/Paused from the next start", all.DebugSettings_PauseAssetBundleDownloads);
  Add("Downloads/Pretend songs are missing", all.DebugSettings_PretendSongNotDownloaded);
  Add("Downloads/Delay downloads", all.Debug_DownloadDelayEnabled);
  Add("Downloads/Delay file loads", all.Debug_FileLoadDelayEnabled);
  Add("Downloads/No space to start", all.Debug_ForceNotEnoughSpaceToStart);
  Add("Downloads/No space to download", all.Debug_ForceNotEnoughSpaceToDownloadBundle);
  Add("Downloads/Compression", all.Debug_OnDeviceTextureCompressionForce);

  // SessionEntries names this entry by its full path in a warning. If the name changes here,
  // change that text as well.
  Add("Logging/Touches", all.DebugSettings_VerboseInputLogging);
  Add("Logging/Touch moves", all.DebugSettings_VerboseInputMoveLogging);
  Add("Logging/Scores", all.DebugSettings_VerboseScoreLogging);
  Add("Logging/Music library", all.DebugSettings_VerboseMusicKitLogging);
  Add("Logging/Analytics from the next start", all.PrintAnalyticJSON);

  Add("Menus/Cheats count as seen", all.CheatTransactionAutoComplete);
  Add("Menus/Fast loading animations", all.DebugSettings_FastLoadingAnimations);
  Add("Menus/Skip the prize wheel", all.DebugSettings_SkipWheel);
  Add("Menus/Score sharing", all.DebugSettings_EnableScoreShareFeature);
  Add("Menus/Leaderboards fail", all.DebugSettings_FakeLeaderboardError);
  Add("Menus/Keep the screen awake", all.DebugLogging_KeepScreenAwake);
  Add("Menus/Local music token server", all.Debug_MusicKitLocalDeveloperTokenServerLocal);

  Add("Notes/Show tap areas", all.DebugSettings_ShowInteractionTapArea);
  Add("Notes/Tile effects", all.DebugSettings_TileVfx);
  Add("Notes/Tile hit animation", all.DebugSettings_TileHitAnimation);
  Add("Notes/Lane feedback", all.DebugSettings_LaneFeedback);
  Add("Notes/Haptics at a hold's start", all.DebugSettings_TriggerHapticOnHoldStart);
  Add("Notes/Hold swipe fix", all.DebugSettings_HoldSwipeBugFixEnabled);
  Add("Notes/Hold swipes are perfect", all.DebugSettings_HoldSwipesAreAlwaysPerfectEnabled);
  Add("Notes/Switch hold/Basic visuals", all.DebugSettings_OverrideShowSwitchHoldBasicVisuals);
  Add("Notes/Switch hold/Lane clamp", all.DebugSettings_SwitchHoldLaneClampType);
  Add("Notes/Switch hold/Beat multiplier", all.DebugSettings_SwitchHoldIntermediateBeatCountMultiplier, {1, 2, 4, 8});

  Add("Payments/Never connect", all.DebugSettings_PaymentsNeverConnect);
  Add("Payments/No products", all.DebugSettings_PaymentsNoSKUs);
  Add("Payments/Pause after the payment", all.DebugSettings_IAPPauseAfterPayment);
  Add("Payments/Long pause after the purchase", all.DebugSettings_IAPLongPauseAfterPurchase);

  Add("Song/All flawless", all.DebugSettings_RhythmGameAllFlawless);
  Add("Song/Soft fail", all.DebugSettings_SoftFailOverride);
  Add("Song/Show raw scores", all.DebugSettings_ShowRawScoreValues);
  Add("Song/Always show effect intensity", all.DebugSettings_AlwaysShowWizzBangIntensity);

  // TextOutlines polls this setting about twice a second, so a new choice takes effect on open
  // screens without a callback from here.
  Add("Texts/Boxes", all.DebugSettings_LocShowTextBoxes);

  Add("Touches/No tap-below fix", all.Debug_TapBelowBugFixForceDisable);
  Add("Touches/No multi-claim fix", all.Debug_SingleTouchMultiClaimBugFixForceDisable);
  Add("Touches/No timestamp fix", all.Debug_TouchTimestampOffsetBugFixForceDisable);
  Add("Touches/No lenient hold end", all.Debug_HoldScoreLenientEndFixForceDisable);
}

}  // namespace lumaro
