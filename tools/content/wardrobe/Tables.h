#pragma once

#include "engine/reflection/Records.h"
#include "tools/content/Source.h"

#include <optional>
#include <string>
#include <string_view>

namespace content {

/// A node of a wardrobe table with its source file, for error messages.
struct TablePlace {
    const Source* source;
    engine::Node node;

    void Fault(Faults& faults, const std::string& what) const { faults.Add(source->name, node.Line(), what); }

    /// Leaves the value as it is when the node is missing.
    template <class T>
    void Read(T& value, Faults& faults) const
    {
        std::vector<engine::Problem> problems;
        if (node)
            engine::ReadValue(engine::ValueOf(value), node, {.problems = &problems, .strict = true});
        faults.Add(source->name, problems);
    }
};

/// Writes a data asset or a part of a skeleton, key by key.
class TreeWriter {
public:
    static TreeWriter ForData(std::string_view type);
    static TreeWriter ForSkins();

    template <class T>
    void Put(std::string_view key, const T& value)
    {
        PutJson(key, engine::ToJson(value));
    }
    void PutJson(std::string_view key, std::string_view json);
    void PutNode(engine::Node member); // under its own key
    void Begin(std::string_view key);
    void End() { builder.End(); }

    Product Finish(std::string path, std::string source);

private:
    explicit TreeWriter(std::string kind);

    std::string kind;
    engine::Document::Builder builder;
};

} // namespace content
