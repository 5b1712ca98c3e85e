#include "game/frontend/options/account/deletion/AccountPendingDeletionErrorComponent.h"

#include "core/logging/remote/LogstashLogger.h"
#include "engine/app/Application.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/config/AppConfig.h"
#include "game/config/Config.h"
#include "game/services/login/LoginDeletionHandler.h"
#include "game/services/support/ContactCustomerSupport.h"
#include "game/text/Lang.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

static constexpr int kDeletionEmailOpened = 21;  // the event id in the log collector

void AccountPendingDeletionErrorComponent::OnStarted() {
  contactCSButton->AddListener({this, &Self::OnContactCSButtonPressed});
  revokeDeletionBtn->AddListener({this, &Self::OnRevokeDeletionButtonPressed});
  confirmationPopupConfirmButton->AddListener({this, &Self::OnRevokeConfirmationButtonPressed});
  confirmationPopupCancelButton->AddListener({this, &Self::CloseConfirmationPopup});
  CloseConfirmationPopup();
}

void AccountPendingDeletionErrorComponent::OnRevokeDeletionButtonPressed() {
  question->SetActive(false);
  confirmationPopup->SetActive(true);
}

void AccountPendingDeletionErrorComponent::CloseConfirmationPopup() {
  confirmationPopup->SetActive(false);
  question->SetActive(true);
}

void AccountPendingDeletionErrorComponent::OnRevokeConfirmationButtonPressed() {
  CloseConfirmationPopup();
  loginDeletionHandler->RevokeDeletion();
  restart->Dispatch({});
}

void AccountPendingDeletionErrorComponent::OnContactCSButtonPressed() {
  coroutineRunner->StartCoroutine(ContactSupport());
}

Task<> AccountPendingDeletionErrorComponent::ContactSupport() {
  const auto& texts = Config::GameConfig().Config->Feedback;
  if (!texts) co_return;
  const auto textOf = [](const Translation* row) { return row ? Lang::Tran(row) : ""; };
  const std::string clide =
      New<EnginePlayerPrefsStorage>()->GetString(LoginDeletionHandler::PENDING_DELETION_CLIDE_KEY, "");
  const ContactCustomerSupport::Facts facts{
      {"clide", clide}, {"app-version", AppConfig::APP_VERSION}, {"new-line", "\n"}};
  const std::string subject =
      ContactCustomerSupport::DoReplacements(textOf(texts->csAccountPendingDeletionEmailSubject()), facts);
  const std::string body =
      ContactCustomerSupport::DoReplacements(textOf(texts->csAccountPendingDeletionEmailBody()), facts);
  if (const auto collector = LogstashLogger::Instance()) {
    LogFields fields;
    for (const auto& [name, value] : facts) fields[name] = value;
    collector->SendWithStandardFields("User opened account deletion email", fields, kDeletionEmailOpened);
  }
  co_await Wait(0.1f);  // lets the log record be sent before the app goes to the background
  Application::OpenUrl(Concat(
      "mailto:", textOf(texts->csEmailAddress()), "?", ContactCustomerSupport::URLPart("subject=", subject),
      ContactCustomerSupport::URLPart("&body=", body)));
}

}  // namespace lumaro
