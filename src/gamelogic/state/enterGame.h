#pragma once

/// Lets the player into the city once everything is loaded; who has no name yet creates a role first.
void enterGame();
