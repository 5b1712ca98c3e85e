#include "game/services/errors/ErrorHandling.h"

#include "core/text/StringUtils.h"
#include "core/text/Utf16.h"
#include "engine/app/PlatformServices.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/LoginContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/app/lifecycle/AppPauseResumeRestartDetection.h"
#include "game/app/logging/EngineLogHandler.h"
#include "game/app/logging/GameLogging.h"
#include "game/app/logging/IDeveloperConsole.h"
#include "game/config/AppConfig.h"
#include "game/config/Config.h"
#include "game/config/EnvironmentPrefs.h"
#include "game/services/errors/BugReport.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "logic/campaign/songs/LocalisedCampaignSystem.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/onboarding.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

void ErrorHandling::OnInjected() { EngineLog::Received().Add(this, &ErrorHandling::HandleEngineLog); }
// ---- Bug reports

// "12+colours=red" means version 12 with the variant "red" of the A/B test "colours".
static std::string ConfigVersionLines(std::string version) {
  static constexpr const char* kLabels[] = {"CMS Version: ", "AB Test: ", "Variant: ", "Misc: "};
  std::ranges::replace(version, '=', '+');
  std::string lines;
  std::size_t index = 0;
  for (const std::string& piece : SplitBy('+', version))
    lines += Concat(kLabels[std::min(index++, std::size(kLabels) - 1)], piece, "\n");
  return lines;
}

static std::string GetGameSummary() {
  const std::string app = Concat(
      "*****\nConnected env: ", EnvironmentPrefs::Environment(), "\nApp Version: ", AppConfig::APP_VERSION, "\n");
  auto* campaigns =
      SessionContext::Exists()
          ? SessionContext::CurrentContainer()->Resolve<logic::LocalisedCampaignSystem>()
          : nullptr;
  if (!campaigns) return app + "FAILED TO GET DEVICE INFO.\n";
  const auto* campaign = campaigns->GetCurrentCampaign();
  return Concat(app, "Campaign: ", campaign ? Concat(campaign->id) : "", "\n",
                ConfigVersionLines(Config::GameConfig().version), "*****\n");
}

static Ref<Report> CreateReport() {
  auto report = New<Report>();
  report->includeAppInfo = report->includeDeviceInfo = report->takeScreenshot = true;
  report->body = "Enter a bug description & your name if not obvious from email address: \n\n" + GetGameSummary();
  report->fileData.push_back({"Logs", GameLogging::GetFormattedLogs()});
  if (auto* hub = LoginContext::Exists() ? (*LoginContext::Current)->Container()->Resolve<net::RpcServices>() : nullptr)
    hub->CollateLog(report->fileData.emplace_back(FileData{"Comms", {}}).data);
  return report;
}

void ErrorHandling::SendBugReport(Callback<std::vector<std::string>> onShareComplete) {
  appCoroutineRunner->StartCoroutine(
      BugReport::Prepare(CreateReport(), /*shareWhenReady=*/true, std::move(onShareComplete)));
}

// ---- Handling errors

// Of the nine digits, the first is 9. The next three stand for the start of the message, and the rest for the whole
// text.
static int CreateErrorHash(std::string_view text) {
  constexpr int kStart = 10;  // characters; what follows can be a name or a number
  const auto size = [](std::string_view part) { return std::abs(std::int64_t(StringHash32(part))); };
  const std::int64_t start = Utf16Length(text) > kStart ? size(Utf16Prefix(text, kStart)) % 1000 : 0;
  return static_cast<int>(900'000'000 + start * 100'000 + size(text) % 100'000);
}

void ErrorHandling::HandleEngineLog(const EngineLogMessage& message) {
  if (message.kind != EngineLogKind::Error && message.kind != EngineLogKind::Exception) return;
  if (GameLogging::IsIgnoredError(message.text)) return;
  const std::string place = DefaultEngineLogErrorCodeGenerator::OwnLinesOf(message.stackTrace);
  const int code = CreateErrorHash(message.text + "\n" + place);
  auto incident = New<LumaroErrorIncident>(code, "", message.text + "\n" + message.stackTrace);
  incident->LogAsError = false;  // the engine's log has reported it
  Throw(incident);
}

// The console opens after this, so that the report's screenshot does not show it.
static Task<> PrepareIncidentReport(Ref<LumaroErrorIncident> incident) {
  co_await BugReport::Prepare(incident->BugReportToShare, /*shareWhenReady=*/false);
  if (const Weak<IDeveloperConsole>& console = *IDeveloperConsole::Current) console->SetVisible(true);
}

void ErrorHandling::Throw(const Ref<LumaroErrorIncident>& incident) {
  if (QueuedIncident) return Logger::Warn(Concat("Error thrown while queued incident exists. ", incident->ToString()));
  QueuedIncident = incident;
  Logger::Error(incident->ErrorCode(), Concat("Error incident: ", incident->ToString()));
  if (!AppConfig::FULL_RELEASE) {
    incident->BugReportToShare = CreateReport();
    appCoroutineRunner->StartCoroutine(PrepareIncidentReport(incident));
  }
  restartSignal->Dispatch({});
}

// ---- Messages to the player

bool ErrorHandling::ShowQueuedError() {
  Ref<LumaroErrorIncident> incident = std::exchange(QueuedIncident, nullptr);
  if (incident) ShowIncident(*incident);
  return bool(incident);
}

void ErrorHandling::JustShowErrorPopup(const Ref<LumaroErrorIncident>& incident, bool onlyShowIfSpecificExists) {
  if (QueuedIncident) return Logger::Warn(Concat("Error thrown while queued incident exists. ", incident->ToString()));
  if (onlyShowIfSpecificExists && !FindPopupForError(incident->ErrorCode()))
    return Logger::Info("Not showing error dialog because there wasn't a specific one");
  ShowIncident(*incident);
}

static SwayLangTranslator* FirstOf(std::initializer_list<std::string> ids) {
  for (const std::string& id : ids)
    if (Lang::HasTran(id)) return &SwayLang::GetTranslator(id);
  return nullptr;
}

ErrorHandling::TranslationStruct ErrorHandling::GetErrorTranslations(int errorCode) const {
  const std::string code = std::to_string(errorCode), game = AppConfig::ERROR_GAME_NAME_PREFIX;
  const std::string platform = PlatformServices::Current().device == DeviceKind::iOS ? "ios-" : "android-";
  TranslationStruct texts;
  texts.DescriptionLoc =
      FirstOf({game + "error-" + platform + code, game + "error-" + code, "error-" + platform + code, "error-" + code});
  if (texts.DescriptionLoc) texts.DescriptionLoc->Bind("code", code);
  texts.TitleLoc = FirstOf({game + "error-title-" + code, "error-title-" + code, game + "error-title"});
  if (!texts.TitleLoc) texts.TitleLoc = &SwayLang::GetTranslator("error-title");
  texts.ButtonLoc = &SwayLang::GetTranslator("button-ok");
  return texts;
}

config::ErrorToPopupMappingTemplate* ErrorHandling::FindPopupForError(int errorCode) const {
  const auto& settings = Config::GameConfig().ErrorHandling;
  if (!settings) return nullptr;
  for (auto& mapping : settings->ErrorCodeMappings)
    if (mapping.ErrorCode == errorCode && mapping.Popup() && mapping.Popup()->PrefabAsset()) return &mapping;
  return nullptr;
}

// The whole message is in the log. With a stack trace, the dialog's buttons would lie below the window.
static std::string StartOf(const std::string& debugMessage) {
  constexpr int kMostShown = 200;  // characters
  const std::string line = debugMessage.substr(0, debugMessage.find('\n'));
  return Utf16Length(line) > kMostShown ? Concat(Utf16Prefix(line, kMostShown), "…") : line;
}

void ErrorHandling::ShowIncident(const LumaroErrorIncident& incident) {
  ++errorDialogShownCount;
  const TranslationStruct texts = GetErrorTranslations(incident.ErrorCode());
  ShowPopupWithButtonsEvent popup;
  popup.Description = incident.LocalizedMessage;
  if (popup.Description.empty()) {
    popup.DescriptionLoc = texts.DescriptionLoc;
    if (!popup.DescriptionLoc)
      popup.DescriptionLoc = &SwayLang::GetTranslator(
          GameLogging::IsWriteError(incident.DebugMessage()) ? "error-dialog-storagemessage" : "error-dialog-message");
  }
  if (popup.DescriptionLoc) popup.Description = std::exchange(popup.DescriptionLoc, nullptr)->ToString();
  Logger::Info(Concat(
      "Show error incident dialog: ", popup.Description, "\n", incident.ErrorCode(), "\n", incident.DebugMessage()));
  if (AppConfig::DEBUG() && !incident.DebugMessage().empty())
    popup.Description += "\n\n[DEBUG ONLY]\n" + StartOf(incident.DebugMessage());

  config::ErrorToPopupMappingTemplate* mapping = FindPopupForError(incident.ErrorCode());
  config::PopupText* usual =
      Config::GameConfig().UIConfig->MiscUI ? Config::GameConfig().UIConfig->MiscUI->ErrorPopup() : nullptr;
  if (config::PopupText* text = mapping ? mapping->Popup() : usual) popup.PrefabAsset = text->PrefabAsset();
  popup.TitleLoc = texts.TitleLoc;
  popup.ButtonA = {
      .Text = incident.LocalizedButtonText,
      .Loc = incident.LocalizedButtonText.empty() ? texts.ButtonLoc : nullptr,
      .Action = {this, [this] { restartSignal->Dispatch({}); }}};
  if (const Ref<Report> report = incident.BugReportToShare)
    popup.ButtonB = {
        .Loc = &SwayLang::GetTranslator("error-screen-send-bug-report"),
        .Action = {this, [this, report] {
                     report->Share();
                     restartSignal->Dispatch({});
                   }}};
  popup.DisableBackButton = popup.DisableBlurBackground = true;
  popup.ErrorCode = incident.ErrorCode();
  if (mapping && mapping->autoRestartOnResume) appPauseResumeRestartDetection->SetToForceRestartOnResume();
  popupSignal->Dispatch(popup);
  loadingScreenController->Hide();  // it would cover the popup
}

}  // namespace lumaro
