/*
 * Requests the attribute configurations, puts them into the injected CorvaneAttributeConfig and
 * succeeds; an error goes to the inherited Fail, which passes on its message.
 */
using Corvane.SDK;

namespace Solmira.Common.Startup.Steps;

/// <summary>Fetches the rules by which the saver derives the player's attributes.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class CorvaneAttribConfigLoadingOperation(CorvaneAttributeConfig attributeConfig) : ServerLoadingOperation
{
    public override bool HasTimeout => false;
    public override string DisplayMessage =>
        Texts.GetOrDefault("loading_operation.attrib_config", "Getting server configurations");

    protected override void Start(LoadingArguments args) =>
        CorvaneSDK.AttributesController.GetAttributesConfigurations(
            response =>
            {
                // Stored before Succeed, so the steps that wait for this one find the
                // configurations in place.
                attributeConfig.SetConfigurations(response.Configurations);
                Succeed();
            },
            Fail
        );
}
