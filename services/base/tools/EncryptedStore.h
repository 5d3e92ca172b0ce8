#pragma once

#include "engine/scene/Forward.h"
#include "engine/time/Routine.h"
#include "services/base/tools/AES.h"

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Kivorra {

class IKivoToolsNativeBridge;

/// The native library's answer to an asynchronous store operation.
struct KivoToolsAsyncData {
    static constexpr std::string_view EVENT_GET = "get";
    static constexpr std::string_view EVENT_SET = "set";

    std::string operation;
    std::string key; // encrypted
    std::string value;

    void Fields(engine::FieldVisitor& f);
};

/// The native library's value store. Keys and values are encrypted on this side.
class EncryptedStore {
public:
    /// Asynchronous operations run as routines of `owner`.
    EncryptedStore(engine::Component& owner, IKivoToolsNativeBridge& bridge);

    void SetValue(const std::string& key, const std::string& value);
    std::string GetValue(const std::string& key, const std::string& fallback) const;
    void RemoveValue(const std::string& key);

    // Operations on one key run one after another. There is no time-out.
    void GetValueAsync(const std::string& key, std::function<void(const std::string&)> done, std::string fallback);
    void SetValueAsync(const std::string& key, std::string value, std::function<void(bool success)> done);
    void Receive(KivoToolsAsyncData answer) { receivedAsyncValues.push_back(std::move(answer)); }

private:
    using Cipher = std::optional<std::string> (Cryptography::AES::*)(std::string_view) const;

    void Enqueue(const std::string& key, engine::Routine operation);
    engine::Routine RunQueue(std::string key);
    engine::Routine Get(std::string key, std::function<void(const std::string&)> done, std::string fallback);
    engine::Routine Set(std::string key, std::string value, std::function<void(bool)> done);
    engine::Task<std::optional<std::string>> InBackground(Cipher cipher, std::string text) const;
    engine::Task<std::string> TakeAnswer(std::string_view operation, std::string encryptedKey);

    engine::Component& owner;
    IKivoToolsNativeBridge& bridge;
    Cryptography::AES aes;
    std::map<std::string, std::deque<engine::Routine>> pendingOperations;
    std::vector<KivoToolsAsyncData> receivedAsyncValues;
};

} // namespace Kivorra
