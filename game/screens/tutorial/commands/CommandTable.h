#pragma once

namespace orvane {

class Scenario;

// Gives a runner every command that a tutorial script may call. docs/content/tutorial.md has their arguments.
void AddTutorialCommands(Scenario& runner);

} // namespace orvane
