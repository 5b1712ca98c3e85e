#include "game/devtools/authoring/AuthoringFeature.h"

#include "core/injection/SignalCommand.h"
#include "game/app/contexts/ContextHook.h"
#include "game/app/contexts/GameSceneContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/config/AppConfig.h"
#include "game/devtools/authoring/activator/RhythmGameSetupActivator.h"
#include "game/devtools/authoring/chart/CreateBeatmapFromMidi.h"
#include "game/devtools/authoring/link/ReaperConnection.h"
#include "game/devtools/authoring/link/ReaperGameLink.h"
#include "game/devtools/authoring/link/ReaperInstructionCache.h"
#include "game/devtools/authoring/link/ReaperService.h"
#include "game/devtools/authoring/panel/BeatmapDebug.h"
#include "game/devtools/authoring/panel/BeatmapDebugModel.h"
#include "game/devtools/authoring/panel/BeatmapDebugPanel.h"
#include "game/devtools/authoring/play/BeatEditorGameLink.h"
#include "game/devtools/authoring/play/BeatmappingAspectRatio.h"
#include "game/devtools/authoring/play/FindBeatmapFromTrackName.h"
#include "game/devtools/authoring/play/ReaperBeatmapChangedCommand.h"
#include "game/devtools/authoring/play/ReaperGameController.h"
#include "game/devtools/authoring/play/ReaperInstructionRunner.h"
#include "game/devtools/authoring/play/ReaperLoadTrackCommand.h"
#include "game/devtools/authoring/songlist/BeatmapSongListScreen.h"
#include "game/devtools/authoring/songlist/BeatmapSongListSearch.h"
#include "game/devtools/qa/song/SongToolsFeature.h"
#include "game/rhythmgame/play/DuringGamePlay.h"

namespace lumaro {

// ---- The link to the workstation

bool ReaperInstallers::CanInstantiate() { return AppProfile::IsBeatmappingStartupType(); }

void ReaperInstallers::Session(DiContainer& session) {
  Logger::Log("Reaper", "ReaperInstallers Session ", EnumName(AppConfig::AppStartup()));
  if (!CanInstantiate()) return;
  Logger::Log("Reaper", "ReaperInstallers Session CanInstantiate");
  session.Bind<ReaperConnectionStateChangedSignal>();
  session.Bind<ReaperConnection>().And<IReaperConnection>();
  session.Bind<ReaperService>();
  session.Bind<ReaperInstructionParser>();
  session.Bind<ReaperInstructionCache>();
  session.Bind<ReaperStopSignal>();
  session.Bind<ReaperPlaySignal>();
  session.Bind<ReaperScrubSignal>();
  session.Bind<ReaperGameLink>();
}

void ReaperInstallers::FrontEnd(DiContainer& frontend) {
  Logger::Log("Reaper", "FrontEnd Session", EnumName(AppConfig::AppStartup()));
  if (!CanInstantiate()) return;
  Logger::Log("Reaper", "FrontEnd Session CanInstantiate");
  frontend.Bind<ReaperLoadBeatmapDispatch>().And<IReaperDispatch>();
  frontend.Bind<ReaperInstructionRunner>();
  BindCommand<Signal<ReaperLoadTrackEvent>, ReaperLoadTrackCommand>(frontend);
}

void ReaperInstallers::RhythmGame(DiContainer& song) {
  Logger::Log("Reaper", "RhythmGame Session", EnumName(AppConfig::AppStartup()));
  if (!CanInstantiate()) return;
  Logger::Log("Reaper", "RhythmGame Session CanInstantiate");
  song.Bind<BeatmapUpdatedSignal>();
  song.Bind<ReaperGameStartDispatch>().And<IReaperDispatch>();
  song.Bind<ReaperInstructionRunner>();
  song.Bind<MidiValueConverter>();
  song.Bind<MidiCommandsParser>();
  song.Bind<InteractionsBuilder>();
  song.Bind<GenerateBeatmapSongProperties>();
  song.Bind<CreateBeatmapFromMidi>();
  song.Bind<ReaperGameController>().And<IReaperGameController>();
  BindCommand<Signal<ReaperBeatmapChangedEvent>, ReaperBeatmapChangedCommand>(song);
}

// ---- The song list, and songs that are played from it

namespace {

void BindSongList(DiContainer& frontend) {
  if (!AppProfile::ShowsDebugSongList()) return;
  frontend.Bind<FindBeatmapFromTrackName>();
  frontend.Bind<BeatmapSongListSearch>();
  frontend.Bind<BeatmapSongList>().And<IBeatmapSongList>();
}

void BindPlay(DiContainer& song) {
  song.Bind<BeatEditorGameLink>();
  if (AppProfile::IsBeatmappingStartupType()) {
    song.Bind<BeatmappingAspectRatio>().And<IBeatmappingAspectRatio>();
    // This service draws screens outside the area that BeatmappingAspectRatio sets.
    song.UnBind<ScreenSpaceRenderingDuringGamePlay>();
  }
  if (!AppProfile::ShowsDebugSongList()) return;
  if (!AppConfig::DEBUG())
    SongToolsFeature::BindFlawlessPlay(song);  // the panel switches it on; testers always have it
  song.Bind<BeatmapDebugModel>();
  song.Bind<BeatmapDebugPanel>();
}

class AuthoringInstaller final : public Object {
 public:
  void InstallTo(DiContext& context) {
    DiContainer& container = *context.Container();
    if (As<SessionContext>(&context)) ReaperInstallers::Session(container);
    if (!As<GameSceneContext>(&context)) return;
    if (context.Name() == "FrontEnd") {
      ReaperInstallers::FrontEnd(container);
      BindSongList(container);
    } else if (context.Name() == "RhythmGame") {
      ReaperInstallers::RhythmGame(container);
      BindPlay(container);
    }
  }
};

}  // namespace

void AuthoringFeature::Bind(const std::string& workstation) {
  if (!workstation.empty()) *ReaperService::Address = WorkstationAddress::Read(workstation);
  afterContextInstallers->emplace_back(New<AuthoringInstaller>(), &AuthoringInstaller::InstallTo);
}

void AuthoringFeature::RegisterTypes() {
  RegisterComponents<BeatmapDebug, BeatmapSongListScreen, BeatmapSongListScreenSongElement,
                     BeatmapSongListScreenSongListElement, RhythmGameSetupActivator>();
}

}  // namespace lumaro
