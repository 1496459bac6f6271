#pragma once
#include <array>

/// The five cells of the three-by-three grid that a formation stands on, by the formation's tech.
struct FormationShape {
    int techId = 0;
    std::array<int, 5> slots{};
};

inline constexpr std::array<FormationShape, 8> FormationSlots = {{
    {2001, {2, 4, 5, 6, 8}},
    {2002, {1, 4, 5, 8, 9}},
    {2003, {1, 2, 3, 5, 8}},
    {2004, {2, 3, 4, 6, 7}},
    {2005, {2, 4, 6, 7, 9}},
    {2006, {1, 3, 5, 7, 9}},
    {2007, {1, 3, 4, 6, 8}},
    {2008, {1, 4, 5, 6, 9}},
}};

/// Null for a tech that is no formation.
constexpr const FormationShape* findFormationShape(int techId) {
    for (const FormationShape& shape : FormationSlots) {
        if (shape.techId == techId) return &shape;
    }
    return nullptr;
}
