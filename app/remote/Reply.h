/*
 * Builds the JSON text piece by piece: members gather in one string, and Text wraps them or, if
 * Fail was called, the error alone.
 */
#pragma once

#include "engine/reflection/Records.h"

#include <string>
#include <string_view>

namespace town {

/// The remote's JSON reply to one request.
class Reply {
public:
    template <class T>
    Reply& Add(std::string_view key, const T& value)
    {
        // The overload below is no template and so is preferred for a Value, which ends the
        // forwarding.
        return Add(key, engine::ValueOf(value));
    }
    Reply& Add(std::string_view key, const engine::Value& value)
    {
        std::string json;
        engine::WriteValue(json, value, engine::EnumsAs::Names);
        return AddJson(key, json);
    }
    // The text is inserted as it is and must already be valid JSON. The leading comma fits because
    // "ok" comes first: adding "id" as 7 gives {"ok":true,"id":7}.
    Reply& AddJson(std::string_view key, std::string_view json)
    {
        members += ',';
        engine::WriteText(members, key);
        members += ':';
        members += json;
        return *this;
    }
    /// Turns the reply into an error; added members are dropped.
    void Fail(std::string why) { error = std::move(why); }

    std::string Text() const
    {
        if (error.empty())
            return "{\"ok\":true" + members + "}";
        std::string text = "{\"ok\":false,\"error\":";
        engine::WriteText(text, error);
        return text + "}";
    }

private:
    std::string members;
    std::string error;
};

} // namespace town
