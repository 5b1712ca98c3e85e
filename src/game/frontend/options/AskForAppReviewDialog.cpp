#include "game/frontend/options/AskForAppReviewDialog.h"

#include "engine/app/PlatformServices.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/support/ContactCustomerSupport.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

namespace {

struct ReviewAnswer {
  std::string error, info{};
};

}  // namespace

static constexpr const char *kQuestion = "Question", *kAnsweredNo = "AnsweredNo", *kAnsweredYes = "AnsweredYes";
static constexpr const char* kFeedbackText = "FdbckCsReviewFeedback";
static constexpr float kLongestReviewWait = 30;  // seconds, while input is locked

void AskForAppReviewDialog::OnInjected() {
  UIDialog::OnInjected();
  noBtn->AddListener({this, &AskForAppReviewDialog::OnNo});
  yesBtn->AddListener({this, &AskForAppReviewDialog::OnYes});
  textTappable->AddListener({this, [this] {
                               if (!customerSupport->GetCsEmail().empty())
                                 customerSupport->SendMessageToCustomerSupport();
                             }});
  for (const Ref<UIButton>& button : closeBtns) button->AddListener({this, &AskForAppReviewDialog::OnClose});
  state->ShowOnly(kQuestion);
}

bool AskForAppReviewDialog::IsAsking() const { return state->GetStateActive(kQuestion); }

void AskForAppReviewDialog::OnClose() {
  if (!IsAsking() && CanClose()) Close();
}

BackKey AskForAppReviewDialog::OnBackKey() { return IsAsking() ? BackKey::Stays : UIDialog::OnBackKey(); }

void AskForAppReviewDialog::Track(const char* funnelPage) {
  appAnalytics->TrackEvent(DynamicEvent("app.view").Add("app_funnel_page", funnelPage));
}

void AskForAppReviewDialog::OnNo() {
  if (!IsAsking() || !CanClose()) return;
  Track("review_app_no");
  const std::string address = customerSupport->GetCsEmail();
  if (address.empty() || Lang::Tran(kFeedbackText).empty()) return Close();
  feedbackTxt->SetLoc(SwayLang::GetTranslator(kFeedbackText).Bind("csEmail", address));
  state->ShowOnly(kAnsweredNo);
}

void AskForAppReviewDialog::OnYes() {
  if (!IsAsking() || !CanClose()) return;
  Track("review_app_yes");
  state->ShowOnly(kAnsweredYes);
  RunWhileOpen(AskForReview());
}

// The platform decides whether the player sees a review dialog. The game is only told about errors.
Task<> AskForAppReviewDialog::AskForReview() {
  InteractionLock lock(*eventBus, "appReview");
  if (!co_await RequestAndLaunchReview()) Track("review_app_failed");
  lock.End();
  Close();
}

static Task<ReviewAnswer> AnswerInTime(Completion<ReviewAnswer> answer) {
  for (float waited = 0; !answer.Done() && waited < kLongestReviewWait; waited += FrameClock::Current().DeltaTime())
    co_await NextFrame();
  answer.Set({"no answer"});  // does nothing if there is already an answer
  co_return co_await answer;
}

Task<bool> AskForAppReviewDialog::RequestAndLaunchReview() {
  Review& review = *PlatformServices::Current().review;
  Logger::InfoCh("Ftue", "Android: Ask for app review.");
  Completion<ReviewAnswer> requested;
  review.Request(
      {this, [requested](const std::string& error, const std::string& info) mutable { requested.Set({error, info}); }});
  const ReviewAnswer flow = co_await AnswerInTime(requested);
  if (!flow.error.empty()) {
    Logger::WarnCh("Ftue", "The request for the app review failed:", flow.error);
    co_return false;
  }
  Logger::InfoCh("Ftue", "The request for the app review has finished.");
  Completion<ReviewAnswer> launched;
  review.Launch(flow.info, {this, [launched](const std::string& error) mutable { launched.Set({error}); }});
  const ReviewAnswer outcome = co_await AnswerInTime(launched);
  if (!outcome.error.empty()) Logger::WarnCh("Ftue", "The app review could not be launched:", outcome.error);
  else Logger::InfoCh("Ftue", "The app review has finished.");
  co_return outcome.error.empty();
}

}  // namespace lumaro
