/*
 * Encrypts keys and values on their way to the native bridge and decrypts what comes back. The
 * direct calls do this at once. The asynchronous ones become routines in a queue per key: RunQueue
 * awaits them in turn, InBackground does the cipher work, and TakeAnswer waits until Receive has
 * delivered the matching answer. Operations on different keys may overlap, so answers are matched
 * by operation and encrypted key.
 */
#include "services/base/tools/EncryptedStore.h"

#include "engine/platform/Background.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Component.h"
#include "services/base/KivoLogger.h"
#include "services/base/ServiceSettings.h"
#include "services/base/tools/IKivoToolsNativeBridge.h"

#include <algorithm>

using Kivorra::Cryptography::AES;

namespace Kivorra {

void KivoToolsAsyncData::Fields(engine::FieldVisitor& f)
{
    f("operation", operation);
    f("key", key);
    f("value", value);
}

// Deriving the key is costly, so it happens once here. Owner and bridge are held by reference and
// must outlive the store.
EncryptedStore::EncryptedStore(engine::Component& owner, IKivoToolsNativeBridge& bridge)
    : owner(owner),
      bridge(bridge),
      aes(ServiceSettings::Get().cipherPassword, ServiceSettings::Get().cipherSalt, ServiceSettings::Get().cipherVector)
{
}

void EncryptedStore::SetValue(const std::string& key, const std::string& value)
{
    const auto encryptedKey = aes.Encrypt(key);
    const auto encryptedValue = aes.Encrypt(value);
    if (encryptedKey && encryptedValue)
        bridge.SetValue(*encryptedKey, *encryptedValue);
    else
        Logging::KivoLogger::LogError("Value not stored: the service settings hold no usable cipher");
}

std::string EncryptedStore::GetValue(const std::string& key, const std::string& fallback) const
{
    const auto encryptedKey = aes.Encrypt(key);
    // An answer that cannot be decrypted gives the fallback, as does an unusable cipher.
    return encryptedKey ? aes.Decrypt(bridge.GetValue(*encryptedKey, fallback)).value_or(fallback) : fallback;
}

void EncryptedStore::RemoveValue(const std::string& key)
{
    if (const auto encryptedKey = aes.Encrypt(key))
        bridge.RemoveValue(*encryptedKey);
}

void EncryptedStore::GetValueAsync(const std::string& key, std::function<void(const std::string&)> done,
                                   std::string fallback)
{
    Enqueue(key, Get(key, std::move(done), std::move(fallback)));
}

void EncryptedStore::SetValueAsync(const std::string& key, std::string value, std::function<void(bool)> done)
{
    Enqueue(key, Set(key, std::move(value), std::move(done)));
}

void EncryptedStore::Enqueue(const std::string& key, engine::Routine operation)
{
    // A new entry means that no RunQueue is active for this key. The operation is pushed before
    // the routine starts, so that the queue is not found empty.
    const auto [entry, isNew] = pendingOperations.try_emplace(key);
    entry->second.push_back(std::move(operation));
    if (isNew)
        owner.StartRoutine(RunQueue(key));
}

engine::Routine EncryptedStore::RunQueue(std::string key)
{
    // The entry stays in the map while the last operation runs. A call made from its callback
    // therefore joins this queue instead of starting a second one.
    while (!pendingOperations[key].empty()) {
        engine::Routine operation = std::move(pendingOperations[key].front());
        pendingOperations[key].pop_front();
        co_await operation;
    }
    // Removing the entry is what makes the next Enqueue start a new routine.
    pendingOperations.erase(key);
}

engine::Routine EncryptedStore::Get(std::string key, std::function<void(const std::string&)> done, std::string fallback)
{
    std::optional<std::string> value;
    // Without a usable cipher the bridge is not asked, and the fallback is delivered.
    if (const auto encryptedKey = co_await InBackground(&AES::Encrypt, key)) {
        bridge.GetValueAsync(*encryptedKey, fallback);
        const std::string answer = co_await TakeAnswer(KivoToolsAsyncData::EVENT_GET, *encryptedKey);
        value = co_await InBackground(&AES::Decrypt, answer);
    }
    co_await engine::NextFrame();
    // Unlike in Set, the callback is not tested, so it must not be empty.
    done(value.value_or(fallback));
}

engine::Routine EncryptedStore::Set(std::string key, std::string value, std::function<void(bool)> done)
{
    const auto encryptedKey = co_await InBackground(&AES::Encrypt, key);
    const auto encryptedValue = co_await InBackground(&AES::Encrypt, value);
    const bool isEncrypted = encryptedKey && encryptedValue;
    if (isEncrypted) {
        bridge.SetValueAsync(*encryptedKey, *encryptedValue);
        // Awaited for its timing: the value of the answer is not looked at, and success means that
        // encryption worked and an answer came.
        co_await TakeAnswer(KivoToolsAsyncData::EVENT_SET, *encryptedKey);
    }
    co_await engine::NextFrame();
    if (done)
        done(isEncrypted);
}

engine::Task<std::optional<std::string>> EncryptedStore::InBackground(Cipher cipher, std::string text) const
{
    struct Outcome {
        bool isDone = false;
        std::optional<std::string> text;
    };
    // Shared with the completion callback, so the result still has somewhere to go if this task is
    // gone by then.
    const auto outcome = std::make_shared<Outcome>();
    // The work gets its own copies of the cipher and the text and does not depend on the store's
    // lifetime.
    engine::Background::Do(
        "cipher", [copy = aes, cipher, text] { return (copy.*cipher)(text); },
        [outcome](std::optional<std::string> result) { *outcome = {true, std::move(result)}; });
    while (!outcome->isDone)
        co_await engine::NextFrame();
    co_return outcome->text;
}

// The key is taken by value because the task outlives the call. The operation is only a view, so
// pass a constant such as EVENT_GET.
engine::Task<std::string> EncryptedStore::TakeAnswer(std::string_view operation, std::string encryptedKey)
{
    const auto isWanted = [&](const KivoToolsAsyncData& a) {
        return a.operation == operation && a.key == encryptedKey;
    };
    // Answers that came early are already in the list and are found without waiting.
    while (std::ranges::none_of(receivedAsyncValues, isWanted))
        co_await engine::NextFrame();
    const auto answer = std::ranges::find_if(receivedAsyncValues, isWanted);
    std::string value = std::move(answer->value);
    // Erased so that the next operation of the same kind on this key waits for its own answer and
    // does not take this one.
    receivedAsyncValues.erase(answer);
    co_return value;
}

} // namespace Kivorra
