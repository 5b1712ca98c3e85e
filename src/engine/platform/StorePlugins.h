#pragma once
#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace engine {

class JavaObject;
using JavaValue = std::variant<int, std::string, std::shared_ptr<JavaObject>>;
using JavaArguments = std::vector<JavaValue>;

// A handle of an object in the Java part of an Android app. Destroying the handle releases the object.
class JavaObject {
 public:
  virtual ~JavaObject() = default;
  virtual void Call(const std::string& method, const JavaArguments& arguments) = 0;
};

// Makes Java objects by the full names of their classes. Throws an Error with "ClassNotFound" for an unknown class.
class JavaBridge {
 public:
  using Receiver = std::function<void(const std::string& method, const JavaArguments& arguments)>;

  virtual ~JavaBridge() = default;
  virtual std::shared_ptr<JavaObject> Create(const std::string& className, const JavaArguments& arguments) = 0;
  // An object that implements a Java interface. `receiver` gets its calls on any thread; a null string arrives empty.
  virtual std::shared_ptr<JavaObject> CreateProxy(const std::string& interfaceName, Receiver receiver) = 0;
};

// The app's plug-in around StoreKit. It answers each call once, on any thread: in JSON, with an "error" where it
// failed.
class IiOSNativeInterface {
 public:
  using HandleNativeResponse = std::function<void(std::string)>;

  virtual ~IiOSNativeInterface() = default;
  // Both callbacks come any number of times, with "transactions".
  virtual void KestrunPayments_Startup(HandleNativeResponse purchasesUpdatedCallback,
                                       HandleNativeResponse restoreTransactionsCallback) = 0;
  virtual void KestrunPayments_Shutdown() = 0;
  virtual void KestrunPayments_FetchProducts(
      const std::vector<std::string>& productIdentifiers, HandleNativeResponse receiver) = 0;
  virtual void KestrunPayments_GetPurchases(HandleNativeResponse handler) = 0;
  virtual void KestrunPayments_GetReceipt(HandleNativeResponse handler) = 0;  // no JSON; empty: the app has none
  virtual void KestrunPayments_StartPurchase(const std::string& productIdentifier, const std::string& username,
                                             bool askToBuyInSandbox, HandleNativeResponse handler) = 0;
  virtual void KestrunPayments_ConsumePurchase(
      const std::string& transactionIdentifier, const std::string& productIdentifier, HandleNativeResponse handler) = 0;
  virtual void KestrunPayments_StartRestorePurchases(HandleNativeResponse handler) = 0;
};

}  // namespace engine
