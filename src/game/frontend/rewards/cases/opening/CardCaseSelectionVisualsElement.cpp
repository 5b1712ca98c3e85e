#include "game/frontend/rewards/cases/opening/CardCaseSelectionVisualsElement.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"
#include "game/frontend/rewards/cases/CardElement.h"
#include "game/frontend/rewards/cases/opening/CardSpreadSetup.h"
#include "game/frontend/rewards/cases/opening/CaseOpeningSequenceCaseElement.h"
#include "game/text/SwayLang.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/boxes.h"

namespace lumaro {

static constexpr float kOutOfBoxSeconds = 0.45f, kBetweenCardsOut = 0.09f, kIntoCaseSeconds = 0.38f;

void CardCaseSelectionVisualsElement::Setup(config::CardTemplate& kind, int count, OpeningTempo& showTempo) {
  card = &kind;
  cardCount = count;
  tempo = &showTempo;
  cardCountLabel->SetText(SwayLang::GetTranslator("card-case-selection-num-cards").Bind("numCards", count).ToString());
}

int CardCaseSelectionVisualsElement::CountOfFirst(int cardsShown) const {
  return static_cast<int>(std::nearbyint(static_cast<double>(cardCount) * cardsShown / CardsShown()));
}

Task<> CardCaseSelectionVisualsElement::DealCards(Vec3 from, Callback<int> onCardOut) {
  for (int index = 0; index < CardsShown(); ++index) {
    CardElement* element = engineFactory->InstantiateFromPrefab(cardElementPrefab, spread->Placement());
    element->Owner()->SetActive(true);
    element->Setup(*card);
    cardElements.push_back(element);

    const CardSpreadSetup::Place place = spread->PlaceOf(index, CardsShown());
    Transform& paper = *element->Placement();
    if (spread->ReverseCardOrder()) paper.SetAsFirstSibling();
    paper.SetPosition(from);
    tempo->Run(LocalMoveTo(paper, place.position, kOutOfBoxSeconds).Ease(EaseKind::OutBack));
    tempo->Run(RotateTo(paper, {0, 0, place.degrees}, kOutOfBoxSeconds));
    tempo->Run(ScaleTo(paper, {1, 1, 1}, kOutOfBoxSeconds).From(Vec3(0.15f, 0.3f, 1)).Ease(EaseKind::OutCubic));
    Play(card->FlockSpawnAudio());
    onCardOut(CountOfFirst(index + 1));
    co_await tempo->Pause(kBetweenCardsOut);
  }
}

bool CardCaseSelectionVisualsElement::HasCase() const { return caseElement && caseElement->CaseTemplate(); }

void CardCaseSelectionVisualsElement::ShowCase() {
  tempo->Run(FadeTo(*caseGroup, 1, Motion::kDialog.seconds));
  tempo->Run(ScaleTo(*caseGroup->Placement(), {1, 1, 1}, Motion::kDialog.seconds)
                 .From(Vec3(0.7f, 0.7f, 1))
                 .Ease(Motion::kDialog.ease));
}

void CardCaseSelectionVisualsElement::ShowJourneyCase() { journeyCase->SetActive(true); }

void CardCaseSelectionVisualsElement::ShowChoice(bool offered) {
  whole->blocksRaycasts = offered;
  tempo->Run(FadeTo(*choiceGroup, offered ? 1 : 0, Motion::kLampOn.seconds));
}

void CardCaseSelectionVisualsElement::HideCount() { cardCountLabel->Owner()->SetActive(false); }

void CardCaseSelectionVisualsElement::NotSelected() {
  tempo->Run(FadeTo(*whole, 0, Motion::kScreenIn.seconds));
  tempo->Run(ScaleTo(*Placement(), {0.8f, 0.8f, 1}, Motion::kScreenIn.seconds));
}

Tween CardCaseSelectionVisualsElement::MoveToMiddle() {
  Transform& row = *Placement()->Parent();
  return tempo->Run(LocalMoveTo(row, row.LocalPosition() - Vec3{Placement()->LocalPosition().x, 0, 0}, 0.4f)
                        .Ease(EaseKind::InOutCubic));
}

Task<> CardCaseSelectionVisualsElement::FlyIntoCase(Ref<CurrencyTotalizerElement> counter) {
  if (card->AudioSwitch) eventBus->Fire(PostAudioSwitch{card->AudioSwitch});
  Play(card->FlockStartAudio());
  if (card->FlockSeqPercentAudioRTPC) ReportFlight();
  for (int index = CardsShown(); index-- > 0;) {
    StartCoroutine(Fly(index, counter));
    co_await tempo->Pause(delayBetweenCardsIntoCase);
  }
  while (cardLandedCount < CardsShown()) co_await NextFrame();
  Play(card->FlockFinishAudio());
}

// Tells the sounds how far the whole flight is.
void CardCaseSelectionVisualsElement::ReportFlight() {
  const float seconds = kIntoCaseSeconds + delayBetweenCardsIntoCase * static_cast<float>(CardsShown() - 1);
  const Callback<float> report(
      this, [this](float passed) { eventBus->Fire(PostAudioRTPC{card->FlockSeqPercentAudioRTPC, passed, {}}); });
  tempo->Run(ValueTo({this, [] { return 0.0f; }}, report, 1, seconds).Ease(EaseKind::Linear));
}

Task<> CardCaseSelectionVisualsElement::Fly(int index, Ref<CurrencyTotalizerElement> counter) {
  const Ref<Transform> paper = cardElements[index]->Placement();
  const Transform* into = HasCase() ? &caseElement->CardTarget() : counter ? counter->Placement() : nullptr;
  const Vec3 target = into ? paper->Parent()->InverseTransformPoint(into->Position()) : Vec3{0, 600, 0};
  tempo->Run(ScaleTo(*paper, {0.3f, 0.3f, 1}, kIntoCaseSeconds).Ease(EaseKind::InQuad));
  tempo->Run(RotateTo(*paper, {}, kIntoCaseSeconds));
  co_await tempo->Run(LocalMoveTo(*paper, target, kIntoCaseSeconds).Ease(EaseKind::InBack)).Wait();
  paper->Owner()->SetActive(false);

  const int gained = CountOfFirst(cardLandedCount + 1) - CountOfFirst(cardLandedCount);
  ++cardLandedCount;
  Play(card->FlockBankAudio());
  if (HasCase()) caseElement->OnCardLandedInside(gained);
  else if (counter) counter->SetNewValue(counter->Value() + gained, CurrencyTotaliserSource::FromAnimation);
}

void CardCaseSelectionVisualsElement::Play(noxaudio::AudioEvent* sound) const {
  if (sound) eventBus->Fire(PostAudioEvent{sound});
}

}  // namespace lumaro
