#include "net/transport/NetworkCall.h"

#include "net/transport/QVNetwork.h"

namespace lumaro::net {

NetworkCall::NetworkCall(NetworkRequest message, NetworkResponseListener listener, Weak<QVNetwork> network,
                         DateTime retryExpiryTime)
    : message(std::move(message)),
      responseListener(std::move(listener)),
      network(std::move(network)),
      retryExpiryTime(retryExpiryTime) {}

Ref<NetworkCall> NetworkCall::Mocked() {
  auto call = New<NetworkCall>(
      NetworkRequest{New<ClientServerMessageHeader>(), {}}, NetworkResponseListener(), nullptr, DateTime());
  call->status = NetworkCallStatus::Received;
  return call;
}

void NetworkCall::Cancel(NetworkCallCancelledReason reason) {
  if (status == NetworkCallStatus::Cancelled) return;
  status = NetworkCallStatus::Cancelled;
  cancelledReason = reason;
  if (network) network->CancelCall(*this);
  if (auto listener = std::exchange(responseListener, {}); listener.OnCancelled) listener.OnCancelled(reason);
}

Bytes NetworkCall::PrepareToSend(DateTime now, TimeSpan timeout, bool useCompression) {
  status = NetworkCallStatus::Sent;
  sendTime = now;
  expiryTime = now + timeout;
  message.header->supportsCompression = useCompression;
  return BuildFrame(*message.header, message.payload);
}

void NetworkCall::ProcessResponse(const NetworkResponse& response, DateTime now) {
  if (status == NetworkCallStatus::Cancelled) return;
  status = NetworkCallStatus::Received;
  receiveTime = now;
  network->Stats.rttHistogram.Record(RTT());
  if (auto listener = std::exchange(responseListener, {}); listener.OnNetworkResponse)
    listener.OnNetworkResponse(response);
}

}  // namespace lumaro::net
