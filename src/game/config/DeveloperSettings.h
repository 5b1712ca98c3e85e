#pragma once
#include "engine/app/Application.h"
#include "game/config/DeviceSettingValues.h"
#include "game/config/StoredSettings.h"

namespace lumaro {

enum class eTrackCreatorType;

// The developers' part of DeviceSettings, which is the same object. These switches show what happens inside, let a part of the game fail, or
// override what the game has chosen for the device. Players keep the default values.
class DeveloperSettings : public StoredSettings, public iPlayerPrefChangedListener<bool> {
 public:
  enum class WhizzbangLevelOverrideType { High, Low, Off, NoOverride };
  enum class BoolOverrideType { NoOverride, False, True };
  enum class TextureQualityOverrideType { FullRes, HalfRes, QuarterRes, EighthRes, NoOverride = 30 };
  enum class AnisotropicFilteringOverrideType { Disabled, PerTexture, ForceOn, NoOverride = 30 };
  enum class AntiAliasingOverrideType { Disabled = 0, MultiSampling2x = 2, MultiSampling4x = 4, MultiSampling8x = 8, NoOverride = 64 };
  enum class VSyncOverrideType { NoVSync, EveryVBlank, EverySecondVBlank, NoOverride = 30 };
  enum class LocTextOverrideType { NoOverride, ShowLocalisationId, MaxTextDynamic, MaxTextFixed };
  enum class LocShowBoxSetting { DontShow, ShowAll, ShowOverflowing };
  enum class ForceCompressOption { None, ForceNoCompression, ForceNormalQualityCompression, ForceHighQualityCompression };

  void PlayerPrefChanged(PlayerPrefKeyItem<bool>& item) override;

 protected:
  explicit DeveloperSettings(Ref<IPrefsStorage> storage);

 public:
  // ---- Overrides of the device's quality level
  Item<WhizzbangLevelOverrideType> ScalingOverride_WhizzbangLevel{*this, "ScalingOverride_WhizzbangLevel", WhizzbangLevelOverrideType::NoOverride};
  Item<BoolOverrideType> ScalingOverride_GameTrackEQ{*this, "ScalingOverride_GameTrackEQ", BoolOverrideType::NoOverride};
  Item<BoolOverrideType> ScalingOverride_GameHUDEQ{*this, "ScalingOverride_GameHUDEQ", BoolOverrideType::NoOverride};
  Item<BoolOverrideType> ScalingOverride_GameTrackVFX{*this, "ScalingOverride_GameTrackVFX", BoolOverrideType::NoOverride};
  Item<BoolOverrideType> ScalingOverride_GameTileVFX{*this, "ScalingOverride_GameTileVFX", BoolOverrideType::NoOverride};
  Item<BoolOverrideType> ScalingOverride_GameLowPolyWaves{*this, "ScalingOverride_GameLowPolyWaves", BoolOverrideType::NoOverride};
  Item<bool> ScalingOverride_OverrideTargetDPI{*this, "ScalingOverride_OverrideTargetDPI", false};
  Item<float> ScalingOverride_OverrideTargetDPIValue{*this, "ScalingOverride_OverrideTargetDPIValue", -1};
  Item<TextureQualityOverrideType> ScalingOverride_TextureQuality{*this, "ScalingOverride_TextureQuality", TextureQualityOverrideType::NoOverride};
  Item<AnisotropicFilteringOverrideType> ScalingOverride_AnisotropicFiltering{*this, "ScalingOverride_AnisotropicFiltering", AnisotropicFilteringOverrideType::NoOverride};
  Item<AntiAliasingOverrideType> ScalingOverride_AntiAliasing{*this, "ScalingOverride_AntiAliasing", AntiAliasingOverrideType::NoOverride};
  Item<bool> ScalingOverride_OverrideTargetFrameRate{*this, "ScalingOverride_OverrideTargetFrameRate", false};
  Item<int> ScalingOverride_OverrideTargeFrameRateValue{*this, "ScalingOverride_OverrideTargeFrameRateValue", -1};
  Item<bool> ScalingOverride_OverrideMinFrameTime{*this, "ScalingOverride_OverrideMinFrameTime", false};
  Item<float> ScalingOverride_OverrideMinFrameTimeValue{*this, "ScalingOverride_OverrideMinFrameTimeValue", 0};
  Item<VSyncOverrideType> ScalingOverride_VSync{*this, "ScalingOverride_VSync", VSyncOverrideType::NoOverride};

  // ---- How a song feels
  Item<bool> GenerousTapAreas{*this, "GenerousTapAreas", true};
  Item<bool> CheckpointAtEndOfHolds{*this, "CheckpointAtEndOfHolds", true};
  Item<bool> DisplayCheckpointSpriteOnHolds{*this, "DisplayCheckpointSpriteOnHolds", true};
  Item<bool> EnablePerfectPlusAnimation{*this, "EnablePerfectPlusAnimation", true};
  Item<bool> EnableCheckpointCompleteEffects{*this, "EnableCheckpointCompleteEffects", true};
  Item<lumaro::InteractionPoolingType> InteractionPoolingType{*this, "InteractionPoolingType", lumaro::InteractionPoolingType::SetupAllInteractionsAtStartup};
  Item<std::string> OverrideInputImplementationName{*this, "OverrideInputImplementationName", {}};

  // ---- Parts of a song that can be hidden or stopped
  Item<TweakState> Tweakable_WhizzBangs{*this, "Tweakable_WhizzBangs", TweakState::FULLY_ACTIVE};
  Item<TweakState> Tweakable_HUD{*this, "Tweakable_HUD", TweakState::FULLY_ACTIVE};
  Item<TweakState> Tweakable_Track{*this, "Tweakable_Track", TweakState::FULLY_ACTIVE};
  Item<TweakState> Tweakable_AccuracyFeedback{*this, "Tweakable_AccuracyFeedback", TweakState::FULLY_ACTIVE};
  Item<TweakState> Tweakable_TrackEqualizer{*this, "Tweakable_TrackEqualizer", TweakState::FULLY_ACTIVE};
  Item<TweakState> Tweakable_WhizzBangsEqualizer{*this, "Tweakable_WhizzBangsEqualizer", TweakState::FULLY_ACTIVE};
  Item<TweakState> Tweakable_InteractionVisuals{*this, "Tweakable_InteractionVisuals", TweakState::FULLY_ACTIVE};

  // ---- Logs, displays and failures on purpose
  Item<bool> AutoShowFpsEnabled{*this, "AutoShowFpsEnabled", true};
  Item<bool> ShowProcessorFreq{*this, "ShowProcessorFreq", false};
  Item<bool> PrintAnalyticJSON{*this, "PrintAnalyticJSON", false};
  Item<lumaro::NewsViewerType> NewsViewerType{*this, "NewsViewerType", lumaro::NewsViewerType::Default};
  Item<bool> NewsViewerAlwaysChecksRequirements{*this, "NewsViewerAlwaysChecksRequirements", false};
  Item<bool> SelectABTestsEnabled{*this, "SelectABTestsEnabled", Application::IsDebugBuild()};
  Item<bool> CheatTransactionAutoComplete{*this, "CheatTransactionComplete", true};
  Item<int> Debug_AppLoadCount{*this, "Debug_AppLoadCount", 0};
  Item<bool> DebugSettings_StopVideoAdsLoading{*this, "DebugSettings_StopVideoAdsLoading", false};
  Item<bool> DebugSettings_ReturnInvalidAdUnitId{*this, "DebugSettings_ReturnInvalidAdUnitId", false};
  Item<bool> DebugSettings_ForceAdRewardFail{*this, "DebugSettings_ForceAdRewardFail", false};
  Item<bool> DebugSettings_PaymentsNeverConnect{*this, "DebugSettings_PaymentsNeverConnect", false};
  Item<bool> DebugSettings_PaymentsNoSKUs{*this, "DebugSettings_PaymentsNoSKUs", false};
  Item<bool> DebugSettings_PretendSongNotDownloaded{*this, "DebugSettings_PretendSongNotDownloaded", false};
  Item<bool> DebugSettings_FakeLeaderboardError{*this, "DebugSettings_FakeLeaderboardError", false};
  Item<bool> DebugSettings_AlwaysShowWizzBangIntensity{*this, "DebugSettings_AlwaysShowWizzBangIntensity", false};
  Item<bool> DebugSettings_VerboseMusicKitLogging{*this, "DebugSettings_VerboseMusicKitLogging", false};
  Item<bool> DebugSettings_IMGUIOverlays{*this, "DebugSettings_EasyGUI", false};
  Item<bool> DebugSettings_RhythmGameAllFlawless{*this, "DebugSettings_RhythmGameAllFlawless", false};
  Item<bool> DebugSettings_RhythmGameSlowPlayback{*this, "DebugSettings_RhythmGameSlowPlayback", false};
  Item<bool> DebugSettings_RhythmGameFastPlayback{*this, "DebugSettings_RhythmGameFastPlayback", false};
  Item<bool> DebugSettings_BeatmappingMode{*this, "DebugSettings_BeatmappingMode", false};
  Item<bool> DebugSettings_BeatmapperInteractionSounds{*this, "DebugSettings_BeatmapperInteractionSounds", false};
  Item<bool> DebugSettings_VerboseInputLogging{*this, "DebugSettings_VerboseInputLogging", false};
  Item<bool> DebugSettings_VerboseInputMoveLogging{*this, "DebugSettings_VerboseInputMoveLogging", false};
  Item<bool> DebugSettings_VerboseInputGameLogging{*this, "DebugSettings_VerboseInputGameLogging", false};
  Item<bool> Debug_MusicKitLocalDeveloperTokenServerLocal{*this, "Debug_MusicKitLocalDeveloperTokenServerLocal", false};
  Item<bool> DebugSettings_FastLoadingAnimations{*this, "DebugSettings_FastLoadingAnimations", false};
  Item<bool> DebugSettings_GcDuringGame{*this, "DebugSettings_GcDuringGame", false};
  Item<bool> DebugSettings_EnableScoreShareFeature{*this, "DebugSetting_EnableScoreShareFeature", false};
  Item<bool> DebugSettings_IAPLongPauseAfterPurchase{*this, "DebugSettings_IAPLongPauseAfterPurchase", false};
  Item<bool> DebugSettings_IAPPauseAfterPayment{*this, "DebugSettings_IAPPauseAfterPayment", false};
  Item<bool> DebugSettings_ShowInteractionTapArea{*this, "DebugLogging_ShowInteractionTapArea", false};
  Item<bool> DebugLogging_KeepScreenAwake{*this, "DebugLogging_KeepScreenAwake", false};
  Item<bool> DebugSettings_VerboseScoreLogging{*this, "DebugSettings_VerboseScoreLogging", false};
  Item<bool> DebugSettings_PauseAssetBundleDownloads{*this, "DebugSettings_PauseAssetBundleDownloads", false};
  Item<bool> Debug_TapBelowBugFixForceDisable{*this, "Debug_TapBelowBugFixForceDisable", false};
  Item<bool> Debug_SingleTouchMultiClaimBugFixForceDisable{*this, "Debug_SingleTouchMultiClaimBugFixForceDisable", false};
  Item<bool> Debug_TouchTimestampOffsetBugFixForceDisable{*this, "Debug_TouchTimestampOffsetBugFixForceDisable", false};
  Item<bool> Debug_AddFakeTouchTimestampOffset{*this, "Debug_AddFakeTouchTimestampOffset", false};
  Item<bool> Debug_HoldScoreLenientEndFixForceDisable{*this, "Debug_HoldScoreLenientEndFixForceDisable", false};
  Item<bool> Debug_DownloadDelayEnabled{*this, "Debug_DownloadDelayEnabled", false};
  Item<bool> Debug_FileLoadDelayEnabled{*this, "Debug_FileLoadDelayEnabled", false};
  Item<bool> DebugSettings_HighlightUnlocalisedText{*this, "DebugSettings_HighlightUnlocalisedText", false};
  Item<bool> DebugSettings_ShowRawScoreValues{*this, "DebugSettings_ShowRawScoreValues", false};
  Item<bool> DebugSettings_SkipWheel{*this, "DebugSettings_SkipWheel", false};
  Item<bool> Debug_ForceNotEnoughSpaceToStart{*this, "Debug_ForceNotEnoughSpaceToStart", false};
  Item<bool> Debug_ForceNotEnoughSpaceToDownloadBundle{*this, "Debug_ForceNotEnoughSpaceToDownloadBundle", false};
  Item<bool> DebugSettings_IgnoreMaintenanceMode{*this, "DebugSettings_IgnoreMaintenanceMode", false};
  Item<bool> ShowAllBannersAndEmojis{*this, "ShowAllBannersAndEmojis", false};
  Item<bool> DebugSettings_AddEmojiAssetBundleLoadingDelay{*this, "AddEmojiAssetBundleDelay", false};
  Item<bool> DebugSettings_AddBannerAssetBundleLoadingDelay{*this, "AddBannerAssetBundleDelay", false};
  Item<bool> DebugSettings_SwitchHoldDisplayScoreThresholds{*this, "SwitchHoldDisplayScoreThresholds", false};
  Item<bool> DebugSettings_OverrideShowSwitchHoldBasicVisuals{*this, "OverrideShowSwitchHoldBasicVisuals", false};
  Item<bool> DebugSettings_BeatmapEngineAudioInteractionSound{*this, "DebugSettings_BeatmapEngineAudioInteractionSound", true};
  Item<bool> DebugSettings_BeatmapHoldEndInteractionSound{*this, "DebugSettings_BeatmapHoldEndInteractionSound", true};
  Item<float> DebugSettings_BeatmapInteractionSoundDelay{*this, "DebugSettings_InteractionSoundDelay", 0};
  Item<bool> DebugSettings_BeatmapDeviceAspectRatio{*this, "DebugSettings_BeatmapDeviceAspectRatio", true};
  Item<bool> DebugSettings_BeatmapDeviceRecord{*this, "DebugSettings_BeatmapDeviceRecord", true};
  Item<bool> DebugSettings_TileVfx{*this, "DebugSettings_TileHaze", true};
  Item<bool> DebugSettings_TileHitAnimation{*this, "DebugSettings_TileHideAnimation", true};
  Item<bool> DebugSettings_LaneFeedback{*this, "DebugSettings_LaneFeedback", true};
  Item<float> Debug_FakeTouchTimestampOffset{*this, "Debug_FakeTouchTimestampOffset", 0};
  Item<ForceCompressOption> Debug_OnDeviceTextureCompressionForce{*this, "Debug_OnDeviceTextureCompressionForce", ForceCompressOption::None};
  Item<LocTextOverrideType> DebugSettings_LocOverride{*this, "DebugSettings_LocOverride", LocTextOverrideType::NoOverride};
  Item<LocShowBoxSetting> DebugSettings_LocShowTextBoxes{*this, "DebugSettings_LocShowTextBoxes", LocShowBoxSetting::DontShow};
  Item<std::string> DebugSettings_VideoAdsProfileOverride{*this, "DebugSettings_VideoAdsProfileOverride", {}};
  Item<bool> DebugSettings_HoldSwipeBugFixEnabled{*this, "DebugSettings_HoldSwipeBugFixEnabled", true};
  Item<bool> DebugSettings_HoldSwipesAreAlwaysPerfectEnabled{*this, "DebugSettings_HoldSwipesAreAlwaysPerfectEnabled", true};
  Item<SoftFailOverride> DebugSettings_SoftFailOverride{*this, "DebugSettings_SoftFailOverride", SoftFailOverride::NoOverride};
  Item<float> DebugSettings_EmojiAssetBundleLoadingDelay{*this, "EmojiAssetBundleDelay", 10};
  Item<float> DebugSettings_BannerAssetBundleLoadingDelay{*this, "BannerAssetBundleDelay", 10};
  Item<SwitchHoldLaneClampType> DebugSettings_SwitchHoldLaneClampType{*this, "SwitchHoldLaneClampType", SwitchHoldLaneClampType::LockedToTrack};
  Item<float> DebugSettings_SwitchHoldIntermediateBeatCountMultiplier{*this, "SwitchHoldIntermediateBeatCountMultiplier", 2};
  Item<bool> DebugSettings_TriggerHapticOnHoldStart{*this, "HapticOnHoldStart", true};

  // ---- Reset() and RefreshCaches() leave these alone
  PlayerPrefKeyItem<bool> TrackCreatorTypeOverrideEnabled{prefs, "TrackCreatorTypeOverrideEnabled", false};
  PlayerPrefKeyItem<eTrackCreatorType> TrackCreatorTypeOverride{prefs, "TrackCreatorTypeOverride", {}};
};

}  // namespace lumaro
