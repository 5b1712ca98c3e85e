#include "game/rhythmgame/input/InputController.h"

namespace lumaro {

void InputController::OnInjected() {
  for (int finger = 0; finger < MAX_NUMBER_OF_TOUCHES; ++finger) GetTouchInput(finger);
  inputImplementation->SetTouchInputProvider(this);
  inputImplementation->SetListener(this);
  updater->AddUpdatable(this);
}

void InputController::OnDiDestroyed() {
  if (IsImplementationStarted) StopInput();
  inputImplementation->Dispose();
}

void InputController::AddInputListener(InputListener* listener) {
  if (!listener || std::find(inputListeners.begin(), inputListeners.end(), listener) != inputListeners.end()) return;
  if (inputListeners.empty()) StartInput();
  inputListeners.push_back(listener);
}

void InputController::RemoveInputListener(InputListener* listener) {
  auto found = std::find(inputListeners.begin(), inputListeners.end(), listener);
  if (!listener || found == inputListeners.end()) return;
  inputListeners.erase(found);
  if (inputListeners.empty()) StopInput();
}

void InputController::StartInput() {
  IsImplementationStarted = true;
  inputImplementation->StartImplementation();
}

void InputController::StopInput() {
  IsImplementationStarted = false;
  inputImplementation->StopImplementation();
}

TouchInput& InputController::GetTouchInput(int fingerId) {
  Ref<TouchInput>& touch = touches[fingerId];
  if (!touch) touch = New<TouchInput>(fingerId);
  return *touch;
}

void InputController::Update() {
  PassOnTouches();
  TouchesPassedOn.Dispatch();
}

void InputController::TellAll(void (InputListener::*what)(TouchInput&), TouchInput& touch) {
  for (std::size_t i = 0; i < inputListeners.size(); ++i)
    if (Ref<InputListener> listener = inputListeners[i]) (listener.get()->*what)(touch);
}

}  // namespace lumaro
