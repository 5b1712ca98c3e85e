#pragma once

namespace lumaro {

namespace detail {
template <class T>
class EventBusExecute {
 public:
  virtual ~EventBusExecute() = default;
  virtual void Execute(const T& evt) {}
};
}  // namespace detail

// The base of a service that runs a command for each event of a type, until its context ends.
//   class ShowInfoPopupCommand final : public EventBusCommand<ShowInfoPopup> {
//     void Execute(const ShowInfoPopup& popup) override;
//   };
//   container.Bind<ShowInfoPopupCommand>();
template <class... T>
class EventBusCommand : public Object, public IDiDestroyedHandler, public detail::EventBusExecute<T>... {
 public:
  using detail::EventBusExecute<T>::Execute...;
  void OnInjected() override { (eventBus->template AddListener<T>(this, &detail::EventBusExecute<T>::Execute), ...); }
  void OnDiDestroyed() override {
    (eventBus->template RemoveListener<T>(this, &detail::EventBusExecute<T>::Execute), ...);
  }

 protected:
  Inject<EventBus> eventBus;
};

}  // namespace lumaro
